import { createContext, use } from 'react'

import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Milestone, Transition } from '#renderer/model/kinds/transition.ts'

import type { BoardOfPlan } from './boardsOfPlan.ts'

/** The sections of the page, in its order. */
export type PlanSection =
  | 'boards'
  | 'changes'
  | 'comments'
  | 'document'
  | 'history'
  | 'interfaces'
  | 'milestones'
  | 'principles'
  | 'restsOn'
  | 'units'

export type HeadRow = 'owner' | 'window'

/** What can be added; one form stands open at a time. */
export type AddForm = 'decision' | 'element' | 'milestone'

/** A milestone that a person has opened, and what they have made of it since. */
export interface PickedMilestone {
  /** As it was opened. Others may have moved, changed or removed it. */
  readonly opened: Milestone
  readonly draft: Milestone
}

/** The plan whose page is up, for all that stands on it. */
export interface OpenPlan {
  readonly plan: Transition
  readonly mayWrite: boolean
  /** Answers whether the change stands. While somebody types, `typedIn` names the field. */
  set(patch: Patch<Transition>, typedIn?: string): boolean
  /** Leads to a section, or opens a row of the head. */
  goTo(place: HeadRow | PlanSection): void
  /** Whether a section that can be folded shows. */
  isOpen(section: PlanSection): boolean
  readonly headRow: HeadRow | undefined
  openHeadRow(row: string | undefined): void
  readonly adding: AddForm | undefined
  add(form: AddForm | undefined): void
  readonly milestone: PickedMilestone | undefined
  /** By its place in the plan. */
  pickMilestone(id: string | undefined): void
  writeMilestone(draft: Milestone): void
  /** The boards that draw what the plan names. */
  readonly boards: readonly BoardOfPlan[]
  /** The day of the milestone picked last. Its form closes before a press on a board is answered. */
  readonly boardsDay: string | undefined
}

export const PlanContext = createContext<OpenPlan | undefined>(undefined)

export function usePlan(): OpenPlan {
  const open = use(PlanContext)
  if (!open) throw new Error('no page of a plan is around this part of the screen')
  return open
}
