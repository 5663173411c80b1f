import { moveSolution, previousState, solutionGate } from '#renderer/model/analysis/solutionGate.ts'
import {
  implementedOn,
  observationsBelow,
  seenSinceImplemented,
  solutionPhase,
} from '#renderer/model/analysis/solutionResults.ts'
import { decisionHolds, isLive, planHolds } from '#renderer/model/analysis/solutions.ts'
import type { Solution, SolutionState } from '#renderer/model/kinds/solution.ts'

import type { AnalysisRead, RecordSteps } from '../readerContext.ts'

/** How far a solution of the open scope has come, and what may follow. */
export function solutionStanding(solution: Solution, reader: AnalysisRead & RecordSteps) {
  const { work, decisions, plans, readOnly } = reader
  const { experiments } = work
  const canEdit = !readOnly && isLive(solution)
  const gate = solutionGate(solution, { experiments, decisions })
  const decision = decisions.find(({ id }) => id === solution.decision)
  /** The decision stands until another one supersedes it, and the solution with it. */
  const isDecided = solution.state === 'adopted' && decision?.status === 'accepted'
  const asksForDecision = gate?.items.some(({ item, ok }) => item === 'decisionAccepted' && !ok) ?? false
  return {
    canEdit,
    gate,
    decision,
    plan: plans.find(({ id }) => id === solution.plan),
    phase: solutionPhase(solution, plans),
    builtOn: implementedOn(solution, plans),
    keptBy: isDecided ? decision : undefined,
    back: canEdit && !isDecided ? previousState(solution.state) : undefined,
    onDecide: canEdit && asksForDecision && !decisionHolds(solution, decisions) ? reader.onDecide : undefined,
    onStartPlan:
      canEdit && solution.state === 'adopted' && !planHolds(solution, plans) ? reader.onStartPlan : undefined,
  }
}

/** Takes a solution one step on or back, by the rules as they stand at that moment. */
export function move(
  { id }: Solution,
  to: SolutionState,
  { commit, decisions, today }: AnalysisRead & RecordSteps,
): boolean {
  return commit(({ solutions, experiments }) => {
    const moved = moveSolution(solutions, id, to, today, { experiments, decisions })
    if (moved.ok) return { solutions: moved.solutions }
    return moved.refusal === 'missing' ? undefined : { refused: 'observation.changedMeanwhile' }
  })
}

/** What a built solution should have ended, and was seen all the same. */
export function seenAgain(solution: Solution, { work, below, plans }: AnalysisRead) {
  return seenSinceImplemented(solution, work, observationsBelow(below), plans)
}
