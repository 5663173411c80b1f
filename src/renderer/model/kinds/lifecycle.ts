import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { isDay } from './storedDays.ts'

export const DATED_PHASES = ['live', 'retiring', 'retired'] as const

export type LifecyclePhase = (typeof LIFECYCLE_ORDER)[number]

export const LIFECYCLE_LABEL = {
  planned: 'lifecycle.planned',
  live: 'lifecycle.live',
  retiring: 'lifecycle.retiring',
  retired: 'lifecycle.retired',
} as const satisfies Readonly<Record<LifecyclePhase, string>>

/** The first day of each phase that is known. */
export type LifecycleDates = { readonly [phase in (typeof DATED_PHASES)[number]]?: string }

/** Whether the known days run forwards, phase by phase; two phases may begin on one day. */
export function datesInOrder(dates: LifecycleDates = {}): boolean {
  const days = DATED_PHASES.map((phase) => dates[phase]).filter(isDay)
  return days.every((day, at) => at === 0 || (days[at - 1] ?? day) <= day)
}

export function isLifecyclePhase(value: unknown): value is LifecyclePhase {
  return LIFECYCLE_ORDER.some((phase) => phase === value)
}
