import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import type { Library, UnitTypeEntry } from './builtIn/library.ts'
import type { Placement } from './entriesReached.ts'

/** Where a unit type from a library shall sit: as the library has it, or by the organisation's own types. */
export type PlacementChoice =
  | { readonly how: 'library' | 'top' }
  | { readonly how: 'beside' | 'inside'; readonly type: string }

export function placementKey(choice: PlacementChoice): string {
  return 'type' in choice ? `${choice.how}:${choice.type}` : choice.how
}

/** Types that sit nowhere themselves say no place. */
export function placementChoices(types: readonly UnitType[]): PlacementChoice[] {
  const placed = unitTypeLanes(types).lanes.flatMap((lane) => lane.types)
  return [
    { how: 'library' },
    { how: 'top' },
    ...placed.map(({ id }) => ({ how: 'beside', type: id }) as const),
    ...placed.map(({ id }) => ({ how: 'inside', type: id }) as const),
  ]
}

/** The place that a choice means; nothing once the type that it names is gone. */
export function placementOf(
  types: readonly UnitType[],
  entry: UnitTypeEntry,
  choice: PlacementChoice,
): Placement | undefined {
  if (choice.how === 'library') {
    return { top: entry.top === true, within: entry.within.map((each) => ({ entry: each })) }
  }
  if (!('type' in choice)) return { top: true, within: [] }
  const byId = recordsById(types)
  const type = byId.get(choice.type)
  if (!type) return undefined
  if (choice.how === 'inside') return { top: false, within: [{ type: type.id }] }
  const within = type.within.filter((id) => byId.has(id))
  return { top: type.top === true, within: within.map((id) => ({ type: id })) }
}

/** A team that stands alone in its library goes beside the organisation's own teams, not over them. */
export function defaultPlacement(
  types: readonly UnitType[],
  { unitTypes }: Library,
  { entry, top, within }: UnitTypeEntry,
): PlacementChoice {
  const isIn = (places: readonly string[], id: string) => places.includes(id)
  const isAtTop = top && !unitTypes.some((each) => isIn(within, each.entry))
  const isAlone = isAtTop && !unitTypes.some((each) => each.entry !== entry && isIn(each.within, entry))
  const deepest = isAlone ? deepestHoldingNothing(types) : undefined
  return deepest ? { how: 'beside', type: deepest.id } : { how: 'library' }
}

function deepestHoldingNothing(types: readonly UnitType[]): UnitType | undefined {
  const holding = new Set(types.flatMap(({ id, within }) => within.filter((place) => place !== id)))
  return unitTypeLanes(types)
    .lanes.toReversed()
    .flatMap((lane) => lane.types)
    .find(({ id }) => !holding.has(id))
}
