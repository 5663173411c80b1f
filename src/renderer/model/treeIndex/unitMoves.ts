import { byId } from '#shared/order.ts'

import type { Element } from '../elements/element.ts'
import type { Transition, UnitMove } from '../plans/transition.ts'

/** Units are those actors that say what type of unit they are. */
export function isUnit({ kind, unitTypeId }: Pick<Element, 'kind' | 'unitTypeId'>): boolean {
  return kind === 'actor' && Boolean(unitTypeId)
}

/** A move of a unit, with the plan that makes it. */
export interface PlannedMove {
  readonly scope: string
  readonly plan: { readonly id: string; readonly number: number }
  readonly move: UnitMove
}

/** The moves that the plans of a scope make; an abandoned plan moves nobody. */
export function movesOf(
  scope: string,
  { transitions = [] }: { readonly transitions?: readonly Transition[] },
): readonly PlannedMove[] {
  return transitions.flatMap(({ id, number, status, moves = [] }) =>
    status === 'abandoned' ? [] : moves.map((move) => ({ scope, plan: { id, number }, move })),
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
