/*
 * Turns counts of records into labelled rows, one for each phase. `chainPhases` words counts that
 * were made elsewhere, while `solutionPhases` works out the phase of each solution against the
 * plans and counts them itself.
 */
import { solutionPhase, type SolutionPlan } from '#renderer/model/analysis/solutionResults.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { PictureCounts } from '../analysis/openEnds.ts'
import { PHASES } from './stageOrder.ts'

/** How many records have come how far. */
export interface PhaseRow {
  readonly count: number
  readonly label: string
  readonly isBright?: boolean
}

/** What is in view of the way from an observation to a root cause; bright spots are told apart once there are some. */
export function chainPhases(counts: PictureCounts, t: Translate): PhaseRow[] {
  // With one wording given, it serves for any count; otherwise `plural` picks between the two by
  // the count.
  const row = (count: number, one: string, other = one) => ({
    count,
    label: plural(t, { one, other }, count),
  })
  // Three bright rows appear together once there is a bright observation or open end. With 0
  // observed and 1 open end, the row for 0 is shown too. `bright.analysed` has no say in this.
  const { bright } = counts
  return [
    row(counts.observed, 'observation.phaseObserved'),
    row(counts.analysed, 'observation.phaseAnalysed'),
    row(counts.assumed, 'observation.phaseAssumedOne', 'observation.phaseAssumed'),
    row(counts.verified, 'observation.phaseVerifiedOne', 'observation.phaseVerified'),
    row(counts.roots, 'observation.phaseRootsOne', 'observation.phaseRoots'),
    row(counts.openEnds, 'observation.phaseOpenEndsOne', 'observation.phaseOpenEnds'),
    ...(bright.observed + bright.openEnds > 0
      ? [
          row(bright.observed, 'observation.phaseBrightOne', 'observation.phaseBright'),
          row(bright.analysed, 'observation.phaseBrightAnalysedOne', 'observation.phaseBrightAnalysed'),
          row(bright.openEnds, 'observation.phaseBrightOpenEndsOne', 'observation.phaseBrightOpenEnds'),
        ].map((counted) => ({ ...counted, isBright: true }))
      : []),
  ]
}

/** How far the solutions have come. */
export function solutionPhases(
  solutions: readonly Solution[],
  plans: readonly SolutionPlan[],
  t: Translate,
): PhaseRow[] {
  const phases = solutions.map((solution) => solutionPhase(solution, plans))
  // A phase that no solution has reached keeps its row with a count of 0, in the order of
  // `PHASES`.
  return PHASES.map((phase) => ({
    count: phases.filter((each) => each === phase).length,
    label: t(PHASE_LABEL[phase]),
  }))
}
