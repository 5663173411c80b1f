import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'

type Dated = Pick<Transition, 'from' | 'milestones' | 'to'>

/** The day on which a plan's boards are shown: the one picked, or else what comes next in the plan. */
export function dayToShow(
  { from, to, milestones }: Dated,
  today: string,
  picked?: string,
): string | undefined {
  if (isDay(picked)) return picked
  const days = milestones
    .map(({ date }) => date)
    .filter(isDay)
    .toSorted()
  return days.find((day) => day >= today) ?? [to, days.at(-1), from].find(isDay)
}

/** Nothing for a day in the plan's window, or for a text that is no day. */
export function outsideWindow({ from, to }: Dated, day: string): 'before' | 'after' | undefined {
  if (!isDay(day)) return undefined
  if (isDay(from) && day < from) return 'before'
  return isDay(to) && day > to ? 'after' : undefined
}
