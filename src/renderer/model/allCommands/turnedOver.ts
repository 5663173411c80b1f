import { overlaps } from '#shared/protocol/keyOverlap.ts'

import { type Command, partsOf } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { apply } from './applyCommand.ts'
import { commandOver, saidBy } from './commandOver.ts'
import { writeSet } from './writeSet.ts'

interface Turned {
  readonly commands: readonly Command[]
  /** Without some of it, since others have written that anew. */
  readonly isPart: boolean
}

/** What turns commands back, as it lands on all that others have written since: `theirs` stays as it stands. */
export function turnedOver(
  back: readonly Command[],
  made: readonly Command[],
  { theirs, now }: { readonly theirs: readonly Command[]; readonly now: Model },
): Turned {
  const replaced = saidBy(made)
  const over = back.map((command) => commandOver(command, replaced, now))
  const whole = over.map(({ command }) => command)
  if (theirs.length === 0) return { commands: whole, isPart: false }

  const free = new Set([...standingOf(made, now), ...over.flatMap(({ agreed }) => [...agreed])])
  const claimed = new Set(theirs.flatMap((command) => [...writeSet(command)]).filter((key) => !free.has(key)))
  const isFree = (command: Command) => !overlaps(writeSet(command), claimed)
  if (whole.every(isFree)) return { commands: whole, isPart: false }
  return { commands: whole.flatMap(partsOf).flatMap(oneByOne).filter(isFree), isPart: true }
}

/** The write keys of all that still stands as the commands left it. */
function standingOf(made: readonly Command[], now: Model): readonly string[] {
  const stands = (command: Command) => {
    const answer = apply(now, command)
    return answer.ok && answer.model === now
  }
  const standing = made.flatMap(partsOf).flatMap(oneByOne).filter(stands)
  return standing.flatMap((command) => [...writeSet(command)])
}

/** A command for each field of a patch, or for each row with its place in the order. */
function oneByOne(command: Command): readonly Command[] {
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
}
