import { recordOf } from '#shared/files/jsonRecord.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import { type Command, partsOf, transaction } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord, textsIn } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { apply } from './applyCommand.ts'
import { commandOver } from './commandOver.ts'
import { idsCreatedBy } from './createdBy.ts'
import { type Replaced, saidBy } from './replaced.ts'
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
  const { agreed } = commandOver(command, replaced, others.now)
  return parted([command], [command], agreed, others)
}

/** What turns a change back, laid over all that others have written since. What they built on it keeps all of it. */
export function turnedOver(back: readonly Command[], made: readonly Command[], others: Others): Beside {
  const said = saidBy(made)
  const over = back.map((command) => commandOver(command, said, others.now))
  const commands = over.map(({ command }) => command)
  if (isBuiltOn(made, others)) return { commands: [], passed: commands }
  return parted(commands, made, new Set(over.flatMap(({ agreed }) => [...agreed])), others)
}

function parted(
  commands: readonly Command[],
  said: readonly Command[],
  agreed: ReadonlySet<string>,
  { theirs, now }: Others,
): Beside {
  if (theirs.length === 0) return { commands, passed: [] }
  const standing = new Set(singles(said).flatMap((each) => (stands(each, now) ? [...writeSet(each)] : [])))
  const written = theirs.flatMap((command) => [...writeSet(command)])
  const claimed = new Set(written.filter((key) => !agreed.has(key) && !standing.has(key)))
  const isFree = (command: Command) => !overlaps(writeSet(command), claimed)
  if (commands.every(isFree)) return { commands, passed: [] }
  const each = singles(commands)
  // Some of the places in a list would make an order that nobody chose.
  const isOrderMet = each.some((single) => isOrder(single) && !isFree(single))
  const lands = (single: Command) => isFree(single) && !(isOrderMet && isOrder(single))
  return { commands: each.filter(lands), passed: each.filter((single) => !lands(single)) }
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
function singles(commands: readonly Command[]): readonly Command[] {
  return commands.flatMap(partsOf).flatMap((command) => {
    const { patch } = command
    if (isPlainRecord(patch)) {
      return Object.entries(patch).map(([field, said]) => ({ ...command, patch: { [field]: said } }))
    }
    const lists = Object.entries(command).filter((field): field is [string, unknown[]] =>
      Array.isArray(field[1]),
    )
    const [, rows = [undefined]] = lists[0] ?? []
    return rows.map((_, at) => ({
      ...command,
      ...Object.fromEntries(lists.map(([field, held]) => [field, held.slice(at, at + 1)])),
    }))
  })
}
