import { SOLUTION_SIZES, SOLUTION_STEPS } from '#shared/vocabulary.ts'

import type { CauseStrength } from './cause.ts'

export const SOLUTION_STATES = [...SOLUTION_STEPS, 'dropped'] as const

export type SolutionState = (typeof SOLUTION_STATES)[number]
export type SolutionSize = (typeof SOLUTION_SIZES)[number]

/** What would take a root cause away. */
export interface Solution {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly state: SolutionState
  readonly addresses: readonly SolutionAddress[]
  readonly benefit?: SolutionSize
  readonly cost?: SolutionSize
  /** Who it was checked with: names, roles or teams. */
  readonly validatedWith: readonly string[]
  readonly attempts: readonly Attempt[]
  /** Nothing like it was tried before, as far as anyone knows. */
  readonly noneKnown?: true
  /** Why it works now, when an earlier attempt did not. */
  readonly whyNow?: string
  /** Why no experiment is needed. */
  readonly waived?: string
  readonly droppedFrom?: SolutionState
  readonly dropNote?: string
  /** The decision that decides it. */
  readonly decision?: string
  /** The plan that builds it. */
  readonly plan?: string
  /** Markdown. */
  readonly body: string
  readonly history: readonly SolutionEvent[]
}

export interface SolutionAddress {
  readonly id: string
  readonly strength: CauseStrength
}

/** Something like it that was tried earlier, and why it did not stick. */
export interface Attempt {
  readonly when?: string
  readonly what: string
  readonly why: string
}

export interface SolutionEvent {
  readonly date: string
  readonly kind: 'proposed' | 'moved' | 'waived' | 'linked' | 'dropped' | 'restored'
  readonly to?: SolutionState
  /** The decision or plan that was linked. */
  readonly id?: string
  readonly note?: string
}
