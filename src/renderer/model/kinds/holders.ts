import { readOnce } from '#shared/readOnce.ts'

import { grouped } from '../lists/grouped.ts'
import type { Assignment } from './assignment.ts'
import { runsOn, unitOn } from './inForce.ts'
import type { Organisation } from './organisation.ts'
import { recordsById } from './remembered.ts'

/** Where somebody may stand: a role in a unit, and there one holder alone where a person is named. */
export interface Position {
  readonly unitId: string
  readonly roleId: string
  /** By their id in the register. */
  readonly person?: string
}

/** Leads on from the id of somebody who was merged to the entry that stands for them. */
export type Canonical = (person: string) => string

export const asNamed: Canonical = (person) => person

export function positionKey(unitId: string, roleId: string, person?: string): string {
  return person === undefined ? `${unitId}\0${roleId}` : `${unitId}\0${roleId}\0${person}`
}

/** The id in the register of whoever holds it. */
export function personOf({ person }: Pick<Assignment, 'person'>): string {
  return person.person
}

/** The part of the person's time, where 1 is all of it. */
export function shareOf({ share = 1 }: Pick<Assignment, 'share'>): number {
  return share
}

export function assignmentsIn(assignments: readonly Assignment[], unitIds: Iterable<string>): Assignment[] {
  const units = new Set(unitIds)
  return assignments.filter(({ unitId }) => units.has(unitId))
}

const byUnit = readOnce((assignments: readonly Assignment[]) =>
  grouped(assignments, ({ unitId }) => [unitId]),
)

export function runningIn(assignments: readonly Assignment[], unitId: string, day: string): Assignment[] {
  return (byUnit(assignments).get(unitId) ?? []).filter((assignment) => runsOn(assignment, day))
}

export function holdersOn(
  assignments: readonly Assignment[],
  unitId: string,
  roleId: string,
  day: string,
): Assignment[] {
  return runningIn(assignments, unitId, day).filter((assignment) => assignment.roleId === roleId)
}

export function holdersAt(
  assignments: readonly Assignment[],
  { unitId, roleId, person }: Position,
  day: string,
): Assignment[] {
  const holders = holdersOn(assignments, unitId, roleId, day)
  return person === undefined ? holders : holders.filter((holder) => personOf(holder) === person)
}

/** Whoever holds the role on the day, in any unit. */
export function holdingFrom(
  { assignments }: Pick<Organisation, 'assignments'>,
  roleId: string,
  day: string,
): Assignment[] {
  return assignments.filter((assignment) => assignment.roleId === roleId && runsOn(assignment, day))
}

export interface Holder extends Required<Position> {
  readonly assignment: Assignment
}

/** Who holds a role in a unit; nobody where the unit or the role is not there on the day. */
export function holdersIn(
  { units, roles, assignments }: Organisation,
  roleId: string,
  unitId: string,
  day: string,
): Holder[] {
  const unit = recordsById(units).get(unitId)
  const role = recordsById(roles).get(roleId)
  if (!unit || !role || !unitOn(unit, day) || !runsOn(role, day)) return []
  return holdersOn(assignments, unitId, roleId, day).map((assignment) => ({
    person: personOf(assignment),
    roleId,
    unitId,
    assignment,
  }))
}
