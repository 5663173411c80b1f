import type { NextPlace } from '#renderer/model/organisation/peopleMoveSteps.ts'
import { type PeopleMove, type RolePlace, samePlace } from '#renderer/model/organisation/peopleToMove.ts'
import { type ManagedReach, mayChangeIn } from '#renderer/model/people/managedReach.ts'

/** Whether a person may say who holds a role in a unit. */
export type MayPlace = (place: RolePlace) => boolean

export function mayPlace(readOnly: boolean, manages?: ManagedReach): MayPlace {
  return ({ unitId, roleId }) => !readOnly || mayChangeIn(manages, unitId, roleId)
}

/** Where somebody may go next. Whoever may not be moved is shown all places, and the one suggested. */
export function placesOffered(
  { assignment, suggestion }: PeopleMove,
  places: readonly RolePlace[],
  may: MayPlace,
): { readonly suggested: RolePlace | undefined; readonly offered: readonly RolePlace[] } {
  const isMovable = may(assignment)
  const suggested = suggestion && (!isMovable || may(suggestion)) ? suggestion : undefined
  const offered = isMovable ? places.filter(may) : places
  const isListed = offered.some((place) => samePlace(place, suggested))
  return { suggested, offered: suggested && !isListed ? [suggested, ...offered] : offered }
}

/** What holds for a row: what the person chose, else what is suggested, else only the end. */
export function chosenFor(
  move: PeopleMove,
  choices: ReadonlyMap<string, NextPlace>,
  may: MayPlace,
): NextPlace {
  return choices.get(move.assignment.id) ?? placesOffered(move, [], may).suggested ?? 'end'
}
