import type { Assignment } from '../kinds/assignment.ts'
import { runningIn } from '../kinds/holders.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import { organisationOn, unitsOn } from './organisationOn.ts'
import type { BeforeAndAfter, Reorganisation } from './planReorganisation.ts'
import { unitsAbove } from './units.ts'

export interface UnitTree {
  readonly unit: UnitElement
  readonly holders: readonly Assignment[]
  readonly children: readonly UnitTree[]
}

/**
 * The organisation below some units as it stands on a day. What is left of a unit that does not stand then hangs from
 * the next one above, as on the chart, and without one begins a tree.
 */
export function unitTree(organisation: Organisation, day: string, roots: readonly string[]): UnitTree[] {
  const standing = unitsOn(organisation, day)
  const byUnit = recordsById(standing)
  const { units: laid } = organisationOn(organisation, day)
  const isPlace = (id: string) => byUnit.has(id) || roots.includes(id)
  const children = grouped(standing, ({ id }) => unitsAbove(laid, id).filter(isPlace).slice(0, 1))
  const met = new Set<string>()
  const treesOf = (units: readonly UnitElement[]): UnitTree[] =>
    units.flatMap((unit) => {
      if (met.has(unit.id)) return []
      met.add(unit.id)
      const holders = runningIn(organisation.assignments, unit.id, day)
      return [{ unit, holders, children: treesOf(children.get(unit.id) ?? []) }]
    })
  return treesOf(roots.flatMap((id) => byUnit.get(id) ?? children.get(id) ?? []))
}

/** Where the trees of before and after begin: one level above all that changes. */
export function reorganisationRoots(
  organisation: Organisation,
  { introduces, retires, moves }: Reorganisation,
  { before, after }: BeforeAndAfter,
): readonly string[] {
  const days = [before, after].map((day) => organisationOn(organisation, day).units)
  const touched = [
    ...[...introduces, ...retires].map(({ unitId }) => unitId),
    ...moves.flatMap(({ unitId, parentId }) => (parentId === undefined ? [unitId] : [unitId, parentId])),
  ]
  const nearest = touched.flatMap((unitId) =>
    days.map((units) => {
      const byUnit = recordsById(units)
      const parentId = byUnit.get(unitId)?.parentId
      return parentId !== undefined && byUnit.has(parentId) ? parentId : unitId
    }),
  )
  const candidates = [...new Set(nearest)]
  const isAbove = (units: readonly UnitElement[], upper: string, lower: string) =>
    unitsAbove(units, lower).includes(upper)
  // Of units that stand above each other in a loop, the first stays.
  const isCovered = (id: string, at: number) =>
    candidates.some((other, otherAt) =>
      days.some(
        (units) => other !== id && isAbove(units, other, id) && !(isAbove(units, id, other) && otherAt > at),
      ),
    )
  return candidates.filter((id, at) => !isCovered(id, at))
}
