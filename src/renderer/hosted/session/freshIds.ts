import { idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { hasPartsById } from '#renderer/model/allCommands/fieldParts.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { RECORD_LIST_NAMES } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn } from '#renderer/model/kinds/workingModel.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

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
