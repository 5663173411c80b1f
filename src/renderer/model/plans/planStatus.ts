import type { Patch } from '../commands/recordChanges.ts'
import { nextNumber, numberLabel } from '../kinds/recordLists.ts'
import type { Transition, TransitionStatus } from '../kinds/transition.ts'

export const PLAN_STATUS_LABEL: { readonly [status in TransitionStatus]: string } = {
  draft: 'plan.draft',
  agreed: 'plan.agreed',
  running: 'plan.running',
  done: 'plan.done',
  abandoned: 'plan.abandoned',
}

const NEXT: { readonly [status in TransitionStatus]: readonly TransitionStatus[] } = {
  draft: ['agreed', 'abandoned'],
  agreed: ['running', 'draft', 'abandoned'],
  running: ['done', 'agreed', 'abandoned'],
  done: ['running'],
  abandoned: ['draft'],
}

export function transitionsFrom(status: TransitionStatus): readonly TransitionStatus[] {
  return NEXT[status]
}

export function isFinished({ status }: Pick<Transition, 'status'>): boolean {
  return status === 'done' || status === 'abandoned'
}

/** What moving a plan to another status writes: a plan that is done keeps the day. */
export function statusPatch(
  { status }: Pick<Transition, 'status'>,
  to: TransitionStatus,
  today: string,
): Patch<Transition> {
  if (to === 'done') return { status: to, doneOn: today }
  return { status: to, ...(status === 'done' && { doneOn: undefined }) }
}

export function transitionLabel({ number }: Pick<Transition, 'number'>): string {
  return numberLabel('transition', number)
}

export const nextPlanNumber = (plans: readonly Pick<Transition, 'number'>[]) => nextNumber(plans)
