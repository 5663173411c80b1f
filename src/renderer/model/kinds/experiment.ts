import { EXPERIMENT_OUTCOMES } from '#shared/vocabulary.ts'

import type { PersonReference } from './personReference.ts'

export type ExperimentOutcome = (typeof EXPERIMENT_OUTCOMES)[number]

/** A test of solutions whose hypothesis could turn out wrong. */
export interface Experiment {
  readonly id: string
  readonly number: number
  readonly title: string
  /** The solutions it tests. */
  readonly tests: readonly string[]
  /** How firmly it bears on a solution; a solution that is not named is tested normally. */
  readonly strength?: { readonly [solution: string]: 'strong' | 'weak' }
  readonly hypothesis: string
  readonly measure?: string
  readonly where?: string
  readonly by?: PersonReference
  readonly from?: string
  readonly to?: string
  readonly result?: string
  readonly outcome: ExperimentOutcome
  /** Markdown. */
  readonly body: string
}
