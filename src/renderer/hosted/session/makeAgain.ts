import { createdBy } from '#renderer/model/allCommands/createdBy.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { RECORD_LIST_NAMES } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn } from '#renderer/model/kinds/workingModel.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

/** The new id for each one that somebody else was first to take. */
export type Swaps = ReadonlyMap<string, string>

export interface MadeAgain {
  readonly command: Command
  readonly swaps: Swaps
}

const named = (...lists: readonly string[]): ReadonlySet<string> =>
  new Set(lists.flatMap((names) => names.split(' ')))

/** The fields in which people write. */
export const PROSE = named(
  'alt body category client code color description dropNote how hypothesis implications keywords label measure',
  'name note protocol purpose question rationale reason result short signal source statement steering supplier',
  'technology text title vendor waived what when where why whyNow',
)

/** What people write, and what they choose from a few words, may read like an id and is none. */
const NEVER_IDS: ReadonlySet<string> = new Set([
  ...PROSE,
  ...named(
    'benefit certainty colourBy cost droppedFrom icon iconKey iconSize impact kind level lifecycle lineStyle mode',
    'nature outcome paper platformArchetype raci regime routing shapeVariant sort sourceArrowhead stance state',
    'status targetArrowhead tile tone type verdict zone',
  ),
])

/** Fields whose own fields are named by ids. Those of a view are maps until they have been written down. */
const ID_KEYED = named(
  'areaSpans coverage needs strength',
  'boxes cells edgeRoutes groups itemPlaces members nodes',
)

export function idsHeld(model: Model): ReadonlySet<string> {
  return new Set(RECORD_LIST_NAMES.flatMap((list) => [...recordsIn(model, list).by.keys()]))
}

/** The command with fresh ids in place of those that are taken; nothing where none is. */
export function remint(command: Command, taken: ReadonlySet<string>): MadeAgain | undefined {
  const held = new Set(taken)
  const swaps = new Map<string, string>()
  for (const { record } of createdBy(command)) {
    if (held.has(record.id)) swaps.set(record.id, claimKey(record.id, held))
    else held.add(record.id)
  }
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
      NEVER_IDS.has(name) ? held : rewrite(held, swaps, ID_KEYED.has(name)),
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
      (isKeyedByIds && ids.has(name)) || (!NEVER_IDS.has(name) && namesAny(held, ids, ID_KEYED.has(name))),
  )
}
