import type { Analysis } from '#renderer/model/analysis/observations.ts'
import { isNoted, liveObservations } from '#renderer/model/analysis/observationStates.ts'
import {
  implementedOn,
  type ObservationBelow,
  seenSinceImplemented,
  type SolutionPlan,
} from '#renderer/model/analysis/solutionResults.ts'
import { isLive } from '#renderer/model/analysis/solutions.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'

import { byPickUp } from './pickUp.ts'

/** What was seen, by whether somebody has asked why. */
export function splitSeen(list: readonly Observation[], isExplained: (id: string) => boolean) {
  const live = liveObservations(list).toSorted(byPickUp)
  const open = live.filter(({ id }) => !isExplained(id))
  return {
    waiting: open.filter((observation) => !isNoted(observation)),
    explained: live.filter(({ id }) => isExplained(id)),
    noted: open.filter(isNoted),
  }
}

export interface BuiltSolution {
  readonly solution: Solution
  /** The day from which it should help. */
  readonly since: string
}

/** The solutions that were decided, by whether they help. */
export function splitResults(
  solutions: readonly Solution[],
  analysis: Analysis,
  below: readonly ObservationBelow[],
  plans: readonly SolutionPlan[],
) {
  const live = solutions.filter(isLive)
  const built = live.flatMap((solution): BuiltSolution[] => {
    const since = implementedOn(solution, plans)
    return since === undefined ? [] : [{ solution, since }]
  })
  const wasSeenAgain = new Set(
    built.filter(({ solution }) => seenSinceImplemented(solution, analysis, below, plans).length > 0),
  )
  return {
    seenAgain: built.filter((each) => wasSeenAgain.has(each)),
    quiet: built.filter((each) => !wasSeenAgain.has(each)),
    waiting: live.filter(
      (solution) => solution.state === 'adopted' && implementedOn(solution, plans) === undefined,
    ),
  }
}
