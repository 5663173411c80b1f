/*
 * Holds the conditions under which a solution goes from one state to the next, and carries out
 * such moves. solutionGate turns a solution and its experiments and decisions into items that are
 * met or open, and moveSolution lets a step forward through when openItems finds none left. What
 * counts as neighbouring and as forward follows from the positions in SOLUTION_STEPS, so
 * reordering that list changes the allowed moves. A step back meets no gate, but an accepted
 * decision holds an adopted solution in place.
 */
import { SOLUTION_STEPS } from '#shared/vocabulary.ts'

import type { Decision } from '../kinds/decision.ts'
import type { Experiment } from '../kinds/experiment.ts'
import type { Solution, SolutionState } from '../kinds/solution.ts'
import { changedRecord } from './changedRecord.ts'

export type GateItem =
  | 'addresses'
  | 'benefit'
  | 'cost'
  | 'validatedWith'
  | 'triedBefore'
  | 'whyNow'
  | 'experimentPlanned'
  | 'experimentConfirmed'
  | 'decisionAccepted'

/** What must hold before a solution goes one step on. */
export interface SolutionGate {
  readonly to: SolutionState
  readonly items: readonly { readonly item: GateItem; readonly ok: boolean }[]
}

export interface GateContext {
  readonly experiments: readonly Experiment[]
  readonly decisions: readonly Pick<Decision, 'id' | 'status'>[]
}

export function experimentsFor(
  { id }: Pick<Solution, 'id'>,
  experiments: readonly Experiment[],
): Experiment[] {
  return experiments.filter(({ tests }) => tests.includes(id))
}

/** Whether an experiment confirmed it, or somebody said why none is needed. */
export function hasProof(solution: Solution, experiments: readonly Experiment[]): boolean {
  // The waiver is asked first, so it holds even beside an experiment that refuted the solution. A
  // reason of blanks counts as none.
  if (solution.waived !== undefined && solution.waived.trim() !== '') return true
  return experimentsFor(solution, experiments).some(({ outcome }) => outcome === 'confirmed')
}

export function solutionGate(solution: Solution, context: GateContext): SolutionGate | undefined {
  const { attempts, noneKnown = false, whyNow = '' } = solution
  // The items keep the order in which the cases below write their keys.
  const gate = (to: SolutionState, items: { readonly [item in GateItem]?: boolean }): SolutionGate => ({
    to,
    items: Object.entries(items).map(([item, ok]) => ({ item: item as GateItem, ok })),
  })
  switch (solution.state) {
    case 'idea':
      // Earlier attempts or noneKnown satisfy triedBefore. As soon as there is an attempt, whyNow
      // needs a text, even with noneKnown set; without attempts, noneKnown settles both. One
      // attempt, noneKnown and a blank whyNow therefore leave whyNow open.
      return gate('shaped', {
        addresses: solution.addresses.length > 0,
        benefit: solution.benefit !== undefined,
        cost: solution.cost !== undefined,
        validatedWith: solution.validatedWith.length > 0,
        triedBefore: noneKnown || attempts.length > 0,
        whyNow: attempts.length > 0 ? whyNow.trim() !== '' : noneKnown,
      })
    case 'shaped':
      // A waiver does not help at this step: there has to be an experiment that did not end as
      // refuted or inconclusive.
      return gate('testing', {
        experimentPlanned: experimentsFor(solution, context.experiments).some(
          ({ outcome }) => outcome !== 'refuted' && outcome !== 'inconclusive',
        ),
      })
    case 'testing':
      return gate('proven', { experimentConfirmed: hasProof(solution, context.experiments) })
    case 'proven':
      // Proof is asked for a second time, because it can be gone since the step to proven, for
      // instance when its only confirmed experiment was reopened.
      return gate('adopted', {
        experimentConfirmed: hasProof(solution, context.experiments),
        decisionAccepted: isDecided(solution, context),
      })
    case 'adopted':
    case 'dropped':
      return undefined
  }
}

export function openItems({ items }: SolutionGate): GateItem[] {
  return items.filter(({ ok }) => !ok).map(({ item }) => item)
}

export function previousState(state: SolutionState): SolutionState | undefined {
  // The first step has nothing before it: index -1 gives undefined, and so does -2 for a state
  // that is not among the steps.
  return SOLUTION_STEPS[stepOf(state) - 1]
}

export type MoveSolutionRefusal = 'missing' | 'notAdjacent' | 'gate' | 'decided'

/** Takes a solution one step on, through its gate, or one step back. */
export function moveSolution(
  list: readonly Solution[],
  id: string,
  to: SolutionState,
  date: string,
  context: GateContext,
):
  | { readonly ok: true; readonly solutions: readonly Solution[] }
  | { readonly ok: false; readonly refusal: MoveSolutionRefusal; readonly open: readonly GateItem[] } {
  const refuse = (refusal: MoveSolutionRefusal, open: readonly GateItem[] = []) =>
    ({ ok: false, refusal, open }) as const
  const solution = list.find((each) => each.id === id)
  if (!solution) return refuse('missing')

  const [from, target] = [stepOf(solution.state), stepOf(to)]
  // A state outside the steps has position -1, which would pass for a neighbour of the first step
  // at 0 if negative positions were not ruled out.
  if (from < 0 || target < 0 || Math.abs(target - from) !== 1) return refuse('notAdjacent')
  const gate = target > from ? solutionGate(solution, context) : undefined
  const open = gate ? openItems(gate) : []
  if (open.length > 0) return refuse('gate', open)
  // The decision stands until another one supersedes it, so the solution stays adopted as long.
  if (target < from && solution.state === 'adopted' && isDecided(solution, context)) return refuse('decided')

  const moved = (held: Solution): Solution => ({
    ...held,
    state: to,
    history: [...held.history, { date, kind: 'moved', to }],
  })
  return { ok: true, solutions: changedRecord(list, id, moved) }
}

function stepOf(state: SolutionState): number {
  return SOLUTION_STEPS.findIndex((each) => each === state)
}

/**
 * A solution without a decision matches no id, and a decision in any status but accepted does not
 * bind.
 */
function isDecided({ decision }: Solution, { decisions }: GateContext): boolean {
  return decisions.some(({ id, status }) => id === decision && status === 'accepted')
}
