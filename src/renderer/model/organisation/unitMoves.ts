import { byId } from '#shared/order.ts'

import type { Element } from '../kinds/element.ts'
import { readOnceADay } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { Transition, UnitMove } from '../kinds/transition.ts'

/** A move of a unit, with the plan that makes it. */
export interface PlannedMove {
  readonly scope: string
  readonly plan: { readonly id: string; readonly number: number }
  readonly move: UnitMove
}

/** The moves that plans make. A draft counts, so that people see what it would do; an abandoned plan moves nobody. */
function movesOfPlans(plans: readonly Transition[]): readonly UnitMove[] {
  return plans.flatMap(({ status, moves = [] }) => (status === 'abandoned' ? [] : moves))
}

export function movesOf(
  scope: string,
  { transitions = [] }: { readonly transitions?: readonly Transition[] },
): readonly PlannedMove[] {
  return transitions.flatMap((plan) =>
    movesOfPlans([plan]).map((move) => ({ scope, plan: { id: plan.id, number: plan.number }, move })),
  )
}

export type OrganisationMove = UnitMove & Pick<PlannedMove, 'plan'>

/** The moves as an organisation follows them. One into a unit that is gone counts for nothing. */
export function organisationMoves(
  moves: readonly PlannedMove[],
  units: readonly Pick<Element, 'id'>[],
): readonly OrganisationMove[] {
  const ids = new Set(units.map(({ id }) => id))
  return moves
    .filter(({ move: { parentId } }) => parentId === undefined || ids.has(parentId))
    .map(({ plan, move }) => ({ ...move, plan }))
    .toSorted((one, other) => byId(one.on, other.on) || one.plan.number - other.plan.number)
}

/** Where a unit stands on a day: nothing is the top. */
export function parentOn(
  { id, parentId }: Pick<Element, 'id' | 'parentId'>,
  moves: readonly UnitMove[],
  day: string,
): string | undefined {
  const move = movesInForce(moves, day).get(id)
  return move ? move.parentId : parentId
}

/** The latest move of each unit up to the day; of several on one day the last. */
export const movesInForce = readOnceADay((moves: readonly UnitMove[], day) => {
  const latest = new Map<string, UnitMove>()
  for (const move of moves) {
    const held = latest.get(move.unitId)
    if (move.on <= day && isDay(move.on) && !(held && held.on > move.on)) latest.set(move.unitId, move)
  }
  return latest
})
