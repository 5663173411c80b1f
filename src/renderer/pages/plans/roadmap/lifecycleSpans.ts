import { phaseAt } from '#renderer/model/elements/liveness.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { DATED_PHASES, type LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'

/** A phase that an element is in, up to the next one or for ever. */
export interface LifecycleSpan {
  readonly phase: LifecyclePhase
  readonly from: string
  /** The first day of the next phase. */
  readonly to?: string
}

type Living = Pick<Element, 'lifecycle' | 'lifecycleDates'>

export function lifecycleDaysOf({ lifecycleDates }: Living): readonly string[] {
  return DATED_PHASES.flatMap((phase) => lifecycleDates?.[phase] ?? []).filter(isDay)
}

/** The phases of an element from a day on. */
export function spansFor(element: Living, first: string): readonly LifecycleSpan[] {
  const starts: readonly LifecycleSpan[] = [
    { phase: phaseAt(element, first), from: first },
    ...DATED_PHASES.flatMap((phase) => {
      const from = element.lifecycleDates?.[phase]
      return isDay(from) && from > first ? [{ phase, from }] : []
    }),
  ]
  const kept = starts.filter(
    ({ phase, from }, at) => starts[at + 1]?.from !== from && starts[at - 1]?.phase !== phase,
  )
  return kept.map((start, at) => {
    const next = kept[at + 1]
    return next ? { ...start, to: next.from } : start
  })
}
