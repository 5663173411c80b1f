import { readOnce } from '#shared/readOnce.ts'

import type { Element } from '../kinds/element.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'

/** Of the tree of units only who stands under whom; it may hold loops and parents that are gone. */
type Placed = Pick<Element, 'id' | 'parentId'>

/** Units are those actors that say what type of unit they are. */
export function isUnit({ kind, unitTypeId }: Pick<Element, 'kind' | 'unitTypeId'>): boolean {
  return kind === 'actor' && Boolean(unitTypeId)
}

/** The ids of the units above, the nearest first. A loop is followed once. */
export function unitsAbove(units: readonly Placed[], unitId: string): readonly string[] {
  const known = waysUp(units)
  const held = known.get(unitId)
  if (held) return held

  const byUnit = recordsById(units)
  const met = new Set([unitId])
  const above: string[] = []
  let parentId = byUnit.get(unitId)?.parentId
  while (parentId !== undefined && byUnit.has(parentId) && !met.has(parentId)) {
    met.add(parentId)
    above.push(parentId)
    parentId = byUnit.get(parentId)?.parentId
  }
  known.set(unitId, above)
  return above
}

/** Every rule climbs the same ways again and again. */
const waysUp = readOnce<readonly Placed[], Map<string, readonly string[]>>(() => new Map())

/** Whether a unit stands above itself. */
export function loopsAt(units: readonly Placed[], unitId: string): boolean {
  const highest = unitsAbove(units, unitId).at(-1) ?? unitId
  return recordsById(units).get(highest)?.parentId === unitId
}

/** The ids of all units below, each before its own. */
export function unitsBelow(units: readonly Placed[], unitId: string): readonly string[] {
  const children = childrenIn(units)
  const met = new Set<string>()
  const left = [unitId]
  for (let next = left.pop(); next !== undefined; next = left.pop()) {
    if (met.has(next)) continue
    met.add(next)
    left.push(...(children.get(next) ?? []).map(({ id }) => id).toReversed())
  }
  return [...met].slice(1)
}

const childrenIn = readOnce((units: readonly Placed[]) =>
  grouped(units, ({ parentId }) => (parentId === undefined ? [] : [parentId])),
)
