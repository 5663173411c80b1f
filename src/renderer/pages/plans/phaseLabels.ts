import type { LifecycleDates } from '#renderer/model/kinds/lifecycle.ts'

/** What the first day of each phase is called. */
export const PHASE_DATE_LABEL: { readonly [phase in keyof LifecycleDates]-?: string } = {
  live: 'plan.date.live',
  retiring: 'plan.date.retiring',
  retired: 'plan.date.retired',
}
