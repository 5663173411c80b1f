import { solutionPhase, type SolutionPlan } from '#renderer/model/analysis/solutionResults.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { SOLUTION_STEPS } from '#shared/vocabulary.ts'

/** The way of a solution, from its first idea until it is built. */
export const PHASES = [...SOLUTION_STEPS, 'implemented'] as const

export function byNewest(one: { readonly number: number }, other: { readonly number: number }): number {
  return other.number - one.number
}

/** Those that still have furthest to go come first. */
export function byProgress(plans: readonly SolutionPlan[]) {
  const placeOf = (solution: Solution) =>
    PHASES.findIndex((phase) => phase === solutionPhase(solution, plans))
  return (one: Solution, other: Solution) => placeOf(one) - placeOf(other) || byNewest(one, other)
}
