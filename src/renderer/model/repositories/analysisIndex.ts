import { byId } from '#shared/order.ts'

import type { Cause, CauseStrength } from '../kinds/cause.ts'
import type { Experiment } from '../kinds/experiment.ts'
import type { Observation } from '../kinds/observation.ts'
import type { Solution } from '../kinds/solution.ts'
import type { ModelAt } from './readScopes.ts'

/** What one scope found out. */
export interface IndexedAnalysis {
  readonly scope: string
  readonly observations: readonly Observation[]
  readonly causes: readonly Cause[]
  readonly solutions: readonly Solution[]
  readonly experiments: readonly Experiment[]
}

/** Where an observation went that another scope absorbed. */
export interface Absorption {
  readonly scope: string
  readonly id: string
  /** The scope that absorbed it, and what it became there. */
  readonly by: string
  readonly into: string
  readonly intoTitle: string
  readonly date: string
}

/** A cause of a scope above that explains an observation. */
export interface ExplainedFromAbove {
  readonly scope: string
  readonly cause: Cause
  readonly strength: CauseStrength
}

/** Nothing for a scope that has found out nothing. */
export function analysisOf({ path: scope, model }: ModelAt): IndexedAnalysis | undefined {
  const { observations = [], causes = [], solutions = [], experiments = [] } = model
  if ([observations, causes, solutions, experiments].every((list) => list.length === 0)) return undefined
  return {
    scope,
    observations: byNumber(observations),
    causes: byNumber(causes),
    solutions: byNumber(solutions),
    experiments: byNumber(experiments),
  }
}

/** The same whatever order the records came in, also where two bear one number. */
export function byNumber<Numbered extends { readonly id: string; readonly number: number }>(
  records: readonly Numbered[],
) {
  return records.toSorted((one, other) => one.number - other.number || byId(one.id, other.id))
}

export function absorptionsIn({ scope: by, observations }: IndexedAnalysis): readonly Absorption[] {
  return observations.flatMap(({ id: into, title: intoTitle, history }) =>
    history.flatMap(({ kind, scope, id, date }) =>
      kind === 'absorbed' && scope !== undefined && id !== undefined
        ? [{ scope, id, by, into, intoTitle, date }]
        : [],
    ),
  )
}

/** The links of a scope's causes that explain something in another scope. */
export function explanationsIn({ scope, causes }: IndexedAnalysis) {
  return causes.flatMap((cause) =>
    cause.explains.flatMap(({ id, scope: at, strength }) =>
      at === undefined ? [] : [{ at, id, explained: { scope, cause, strength } }],
    ),
  )
}
