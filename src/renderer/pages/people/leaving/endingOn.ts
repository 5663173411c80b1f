import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { personOf, positionKey } from '#renderer/model/kinds/holders.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { heldOn } from '#renderer/records/people/heldOnDay.ts'

/** What a last day ends, and how much of what somebody holds would only have begun after it. */
export function endingOn(
  held: readonly HeldAssignment[],
  lastDay: string,
): { readonly ending: readonly HeldAssignment[]; readonly later: number } {
  const { now, later } = heldOn(held, lastDay)
  return { ending: now.filter(({ until }) => until !== lastDay), later: later.length }
}

/** Those of the ending roles that nobody else holds on the day, in that very unit. */
export function leftVacant(
  ending: readonly HeldAssignment[],
  assignments: readonly Assignment[],
  day: string,
): readonly HeldAssignment[] {
  const going = new Set(ending.map(({ id }) => id))
  const placeOf = ({ unitId, roleId }: Assignment) => positionKey(unitId, roleId)
  const stays = (assignment: Assignment) =>
    !going.has(assignment.id) && personOf(assignment) !== '' && runsOn(assignment, day)
  const filled = new Set(assignments.filter(stays).map(placeOf))
  const emptied = new Set(
    assignments
      .filter(({ id }) => going.has(id))
      .flatMap((each) => (filled.has(placeOf(each)) ? [] : [each.id])),
  )
  return ending.filter(({ id }) => emptied.has(id))
}
