import { byId } from '#shared/order.ts'

import { addDays } from '../kinds/storedDays.ts'
import type { Transition, UnitMove } from '../kinds/transition.ts'

/** The days that a roadmap must have room for. */
export function transitionDays({ from, to, milestones }: Transition): string[] {
  return [from, to, ...milestones.map(({ date }) => date)].filter((day) => day !== undefined)
}

/** The plan with everything dated in it so many days later, or earlier. What is no day stays as it is. */
export function shiftDays(plan: Transition, days: number): Transition {
  const { from, to, milestones, moves } = plan
  return {
    ...plan,
    ...(from !== undefined && { from: addDays(from, days) }),
    ...(to !== undefined && { to: addDays(to, days) }),
    milestones: milestones.map((milestone) => ({ ...milestone, date: addDays(milestone.date, days) })),
    ...(moves && { moves: moves.map((move) => ({ ...move, on: addDays(move.on, days) })) }),
  }
}

/** A plan's moves with the unit's own replaced, or without it; nothing when none is left. */
export function movesWith(
  moves: readonly UnitMove[] | undefined,
  unitId: string,
  move?: Omit<UnitMove, 'unitId'>,
): readonly UnitMove[] | undefined {
  const others = (moves ?? []).filter((each) => each.unitId !== unitId)
  const after = move ? [...others, { unitId, ...move }] : others
  return after.length > 0 ? after.toSorted((one, other) => byId(one.on, other.on)) : undefined
}
