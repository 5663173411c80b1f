import { recordOf } from '#shared/files/jsonRecord.ts'
import { overlapping, overlaps } from '#shared/protocol/keyOverlap.ts'

import { type Command, partsOf, transaction } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord, textsIn } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { apply } from './applyCommand.ts'
import { closedByRefusal } from './closedMeanwhile.ts'
import { commandOver } from './commandOver.ts'
import { idsCreatedBy } from './createdBy.ts'
import { placesFound, type Replaced, saidBy } from './replaced.ts'
import { writeSet } from './writeSet.ts'

interface Others {
  /** What others have written since. */
  readonly theirs: readonly Command[]
  readonly now: Model
}

interface Beside {
  readonly commands: readonly Command[]
  /** What is left out of them: others have written that anew, and only one side can have it. */
  readonly passed: readonly Command[]
}

/** A change beside those of others that it met. */
export function besideTheirs(command: Command, replaced: Replaced, others: Others): Beside {
  const { agrees } = commandOver(command, replaced, others.now)
  // Who lays out a whole board states also the places of what they have left where it was.
  return parted([command], [command, ...placesFound(command, replaced)], agrees, others)
}

/** What turns a change back, laid over all that others have written since. What they built on it keeps all of it. */
export function turnedOver(back: readonly Command[], made: readonly Command[], others: Others): Beside {
  const said = saidBy(made)
  const over = back.map((command) => commandOver(command, said, others.now))
  const commands = over.map(({ command }) => command)
  if (isBuiltOn(made, others)) return { commands: [], passed: commands }
  const agrees = (key: string) => over.some((each) => each.agrees(key))
  const closed = commands.flatMap(partsOf).filter((part) => closedByRefusal(others.theirs, part, others.now))
  if (closed.length === 0) return parted(commands, made, agrees, others)
  const open = commands.flatMap(partsOf).filter((part) => !closed.includes(part))
  const beside = parted(open, made, agrees, others)
  return { ...beside, passed: [...beside.passed, ...closed] }
}

function parted(
  commands: readonly Command[],
  said: readonly Command[],
  agrees: (key: string) => boolean,
  { theirs, now }: Others,
): Beside {
  if (theirs.length === 0) return { commands, passed: [] }
  const standing = new Set(said.flatMap(partsOf).flatMap((part) => standingKeys(part, now)))
  const written = theirs.flatMap((command) => [...writeSet(command)])
  const added = new Set(commands.flatMap(partsOf).flatMap(listsAddedTo))
  const claimed = new Set(written.filter((key) => !agrees(key) && !standing.has(key) && !added.has(key)))
  const isClaimed = overlapping(claimed)
  const isFree = (command: Command) => !isClaimed(writeSet(command))
  if (commands.every(isFree)) return { commands, passed: [] }
  // Some of the places in a list would make an order that nobody chose.
  const isOrderMet = singles(commands).some((single) => isOrder(single) && !isFree(single))
  const lands = (single: Command) => isFree(single) && !(isOrderMet && isOrder(single))
  const parts = commands.flatMap(partsOf)
  return {
    commands: parts.flatMap((part) => whatIs(lands, part)),
    passed: parts.flatMap((part) => whatIs((single) => !lands(single), part)),
  }
}

/** Who changes the tiles of a poster states all its notes too: a new one stands beside these. */
const listsAddedTo = ({ type, diagramId }: Command): readonly string[] =>
  type === 'poster.item.add' ? [`diagram/${String(diagramId)}/poster/items`] : []

/** The keys under which a command says only what stands there: what undoes it leaves them out. */
function standingKeys(command: Command, now: Model): readonly string[] {
  if (isPlainRecord(command.patch)) {
    // A field that changes keeps all that it claims: a verdict also claims the words that it is on.
    return singles([command]).flatMap((single) => (stands(single, now) ? [...writeSet(single)] : []))
  }
  const answer = apply(now, command)
  if (!answer.ok) return []
  const isChanged = overlapping(writeSet(answer.inverse))
  return [...writeSet(command)].filter((key) => !isChanged(new Set([key])))
}

function stands(command: Command, now: Model): boolean {
  const answer = apply(now, command)
  return answer.ok && answer.model === now
}

/** Whether others have gone on about what the commands create, other than to place it anew. */
function isBuiltOn(made: readonly Command[], { theirs }: Others): boolean {
  const ids = new Set(made.flatMap(idsCreatedBy))
  if (ids.size === 0) return false
  const own = writeSet(transaction(made))
  const isPlaced = (command: Command) => isPlace(command) && overlaps(writeSet(command), own)
  return singles(theirs).some(
    (command) => textsIn(command).some((text) => ids.has(text)) && !isPlaced(command),
  )
}

/** Whether the command only says where something stands on a board. */
export const isPlace = (command: Command): boolean =>
  [...writeSet(command)].every((key) =>
    /^diagram\/[^/]+\/(board|box|cell|item|member|node|route)\//.test(key),
  )

/** Whether the command only says where a record stands in its list. */
export const isOrder = ({ patch }: Command): boolean => same(Object.keys(recordOf(patch)), ['order'])

/** A command for each field of a patch, or for each row with its place in the order. */
const singles = (commands: readonly Command[]): readonly Command[] =>
  commands.flatMap(partsOf).flatMap((command) => {
    const { count, only } = pieces(command)
    return Array.from({ length: count }, (_, at) => only([at]))
  })

/** Of a command the fields or rows of which this is so, in one: a large board is copied for each command. */
function whatIs(so: (single: Command) => boolean, command: Command): readonly Command[] {
  const { count, only } = pieces(command)
  const left = Array.from({ length: count }, (_, at) => at).filter((at) => so(only([at])))
  return left.length > 0 ? [only(left)] : []
}

interface Pieces {
  readonly count: number
  /** The command with these of its pieces. */
  only(at: readonly number[]): Command
}

function pieces(command: Command): Pieces {
  const { patch } = command
  if (isPlainRecord(patch)) {
    const fields = Object.entries(patch)
    const only = (at: readonly number[]) => ({
      ...command,
      patch: Object.fromEntries(at.map((each) => fields[each]!)),
    })
    return { count: fields.length, only }
  }
  const lists = Object.entries(command).filter((field): field is [string, unknown[]] =>
    Array.isArray(field[1]),
  )
  const [first] = lists
  if (!first) return { count: 1, only: () => command }
  const rows = (at: readonly number[]) =>
    lists.map(([field, held]) => [field, at.flatMap((each) => held.slice(each, each + 1))])
  return { count: first[1].length, only: (at) => ({ ...command, ...Object.fromEntries(rows(at)) }) }
}
