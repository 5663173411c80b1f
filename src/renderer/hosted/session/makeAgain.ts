import { besideTheirs, isPlace } from '#renderer/model/allCommands/besideTheirs.ts'
import { createdBy, idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { hasPartsById } from '#renderer/model/allCommands/fieldParts.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { type Command, partsOf, transaction } from '#renderer/model/commands/command.ts'
import { RECORD_LIST_NAMES } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn } from '#renderer/model/kinds/workingModel.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { PendingStep } from '../pending/pendingStep.ts'
import { holdsNoIds } from './textFields.ts'

/** The new id for each one that somebody else was first to take. */
export type Swaps = ReadonlyMap<string, string>

export interface MadeAgain {
  readonly command: Command
  readonly swaps: Swaps
}

export function idsHeld(model: Model): ReadonlySet<string> {
  return new Set(RECORD_LIST_NAMES.flatMap((list) => [...recordsIn(model, list).by.keys()]))
}

/** The command with fresh ids in place of those that are taken; nothing where none is. No fresh one is `inUse`. */
export function remint(
  command: Command,
  taken: ReadonlySet<string>,
  inUse: ReadonlySet<string> = taken,
): MadeAgain | undefined {
  const held = new Set([...taken, ...inUse, ...idsCreatedBy(command)])
  const swaps = new Map<string, string>()
  for (const id of idsCreatedBy(command)) if (taken.has(id)) swaps.set(id, claimKey(id, held))
  return swaps.size > 0 ? { command: rewritten(command, swaps), swaps } : undefined
}

/** So many people may be offered one id at the same time. A server that takes none is not to be asked for good. */
const TRIES = 20

interface Met {
  /** What the step lost to. */
  readonly theirs: readonly Command[]
  /** What everybody has. */
  readonly beneath: Model
  /** The same with our own changes. */
  readonly now: Model
}

/**
 * What a step that met others is made again as, where both sides can have what they wrote: two who sign one decision,
 * or add a card each. Nothing where a person has to say which stays.
 */
export function madeBeside(
  { command: made, replaced = {}, reminted = 0 }: PendingStep,
  { theirs, beneath, now }: Met,
): MadeAgain | undefined {
  // Also those that are gone again: what was done to them was not meant for ours.
  const taken = new Set([...idsHeld(beneath), ...theirs.flatMap(idsCreatedBy)])
  const fresh = reminted < TRIES ? remint(made, taken, idsHeld(now)) : undefined
  const swaps = fresh?.swaps ?? new Map<string, string>()
  const again = withoutRepeated(fresh?.command ?? made, theirs)
  const { commands, passed } = besideTheirs(again, replaced, { theirs, now: beneath })
  if (passed.length === 0) return { command: again, swaps }
  // Whoever adds something also makes room for it; an order that is all there is to the change is somebody's own.
  const isMet = (other: Command) => passed.some((part) => overlaps(writeSet(part), writeSet(other)))
  const makesRoom =
    [...passed, ...theirs.flatMap(partsOf).filter(isMet)].every(isPlace) && !partsOf(made).every(isPlace)
  return makesRoom ? { command: { ...again, ...transaction(commands) }, swaps } : undefined
}

/** Without what others have said alike: the same group, removal, or card of another scope. New records are one's own. */
function withoutRepeated(command: Command, theirs: readonly Command[]): Command {
  const said = theirs.flatMap(partsOf)
  const isRepeated = (part: Command) =>
    part.patch === undefined && createdBy(part).length === 0 && said.some((other) => same(other, part))
  const parts = partsOf(command)
  return parts.some(isRepeated)
    ? { ...command, ...transaction(parts.filter((part) => !isRepeated(part))) }
    : command
}

/** The same data, in which all that names an old id names the new one. */
export function rewritten<Value>(value: Value, swaps: Swaps): Value {
  return swaps.size > 0 ? (rewrite(value, swaps, false) as Value) : value
}

function rewrite(value: unknown, swaps: Swaps, isKeyedByIds: boolean): unknown {
  if (typeof value === 'string') return swaps.get(value) ?? value
  if (Array.isArray(value)) return value.map((item) => rewrite(item, swaps, false))
  if (value instanceof Map) {
    const rows = [...(value as ReadonlyMap<string, unknown>)]
    return new Map(rows.map(([id, row]) => [swaps.get(id) ?? id, rewrite(row, swaps, false)]))
  }
  if (!isPlainRecord(value)) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, held]) => [
      isKeyedByIds ? (swaps.get(name) ?? name) : name,
      holdsNoIds(name) ? held : rewrite(held, swaps, hasPartsById(name)),
    ]),
  )
}

/** Whether the data names one of these records. */
export function namesAny(value: unknown, ids: ReadonlySet<string>, isKeyedByIds = false): boolean {
  if (typeof value === 'string') return ids.has(value)
  if (Array.isArray(value)) return value.some((item) => namesAny(item, ids))
  if (value instanceof Map) {
    return [...(value as ReadonlyMap<string, unknown>)].some(([id, row]) => ids.has(id) || namesAny(row, ids))
  }
  if (!isPlainRecord(value)) return false
  return Object.entries(value).some(
    ([name, held]) =>
      (isKeyedByIds && ids.has(name)) || (!holdsNoIds(name) && namesAny(held, ids, hasPartsById(name))),
  )
}
