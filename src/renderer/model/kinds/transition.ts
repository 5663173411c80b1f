import { PLAN_STATUSES } from '#shared/vocabulary.ts'

import type { PersonReference } from './personReference.ts'

export const PLAN_ROLES = ['introduces', 'retires', 'changes'] as const

export type TransitionStatus = (typeof PLAN_STATUSES)[number]
export type PlanRole = (typeof PLAN_ROLES)[number]

/** A plan. */
export interface Transition {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly status: TransitionStatus
  readonly from?: string
  readonly to?: string
  readonly owner?: PersonReference
  /** Shown on the roadmap of every scope above. */
  readonly initiative?: true
  readonly doneOn?: string
  readonly elements: readonly PlannedElement[]
  /** The decisions it rests on, of this scope or one above. */
  readonly decisions: readonly string[]
  readonly milestones: readonly Milestone[]
  readonly moves?: readonly UnitMove[]
  /** Markdown. */
  readonly body: string
}

export interface PlannedElement {
  readonly elementId: string
  readonly role: PlanRole
}

export interface Milestone {
  /** A day, or the empty text while it has none. */
  readonly date: string
  readonly name: string
}

/** A unit that is put under another one from a day on. */
export interface UnitMove {
  readonly unitId: string
  /** Absent when it moves to the top. */
  readonly parentId?: string
  readonly on: string
}
