import { byId } from '#shared/order.ts'

import { isLiveObservation } from '../analysis/observationStates.ts'
import type { Decision } from '../kinds/decision.ts'
import type { Observation } from '../kinds/observation.ts'

interface Analysis {
  readonly scope: string
  readonly observations: readonly Observation[]
}

interface RecordsKept {
  readonly decisions?: readonly Decision[] | undefined
  readonly observations?: readonly Observation[] | undefined
  /** Of every scope; that of the open one is passed over, since its model is newer. */
  readonly analyses: readonly Analysis[]
  readonly here: string
}

/** The decisions and the observations about an element, the open scope's first and each scope's by number. */
export function recordsAbout(
  { decisions = [], observations = [], analyses, here }: RecordsKept,
  elementId: string,
) {
  const others = analyses.filter(({ scope }) => scope !== here)
  const inOrder = others.toSorted((one, other) => byId(one.scope, other.scope))
  return {
    decisions: decisions.filter(({ subjectId }) => subjectId === elementId).toSorted(byNumber),
    observations: [{ scope: here, observations }, ...inOrder].flatMap(({ scope, observations: kept }) =>
      kept
        .filter((each) => isLiveObservation(each) && each.about?.includes(elementId))
        .toSorted(byNumber)
        .map((observation) => ({ scope, observation })),
    ),
  }
}

const byNumber = (one: { readonly number: number }, other: { readonly number: number }) =>
  one.number - other.number
