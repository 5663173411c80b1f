import type { Assignment } from '../kinds/assignment.ts'
import { asNamed, type Canonical, personOf, shareOf } from '../kinds/holders.ts'
import { runsOn } from '../kinds/inForce.ts'

/** Above what adding fractions up leaves behind. */
const ROUNDING = 1e-9

/** How much of their time each person gives on the day, where 1 is all of it. */
export function loadsOn(
  assignments: readonly Assignment[],
  day: string,
  canonical: Canonical = asNamed,
): ReadonlyMap<string, number> {
  const loads = new Map<string, number>()
  for (const assignment of assignments) {
    if (!runsOn(assignment, day)) continue
    const person = canonical(personOf(assignment))
    loads.set(person, (loads.get(person) ?? 0) + shareOf(assignment))
  }
  return loads
}

export function loadOn(
  assignments: readonly Assignment[],
  person: string,
  day: string,
  canonical: Canonical = asNamed,
): number {
  return loadsOn(assignments, day, canonical).get(canonical(person)) ?? 0
}

export function overAllOfTheirTime(load: number): boolean {
  return load > 1 + ROUNDING
}
