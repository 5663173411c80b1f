import { dayPattern } from '#renderer/model/days/dayWords.ts'
import { addDays, isDay, parseDay, today } from '#renderer/model/kinds/storedDays.ts'
import { type Language, LOCALE } from '#shared/words/languages.ts'

const MOST_WEEKS = 6

/** A stored day in the figures of a language; a text that is no day comes back as it is. */
export function numericDay(day: string, language: Language): string {
  const date = parseDay(day)
  if (!date) return day

  const [year = '', month = '', dayOfMonth = ''] = day.trim().split('-')
  const figures = { year, month, day: dayOfMonth }
  const { order, separator } = dayPattern(language)
  return order.map((field) => figures[field]).join(separator)
}

/** On which day a language's week begins: 1 for Monday to 7 for Sunday. */
export function firstWeekday(language: Language): number {
  return weekStartOf(LOCALE[language])
}

interface WeekInfo {
  readonly firstDay: number
}

/** Platforms give it by a method, older ones by a field, and some not at all. */
interface WithWeekInfo {
  readonly getWeekInfo?: () => WeekInfo
  readonly weekInfo?: WeekInfo
}

export function weekStartOf(locale: string): number {
  const known: Intl.Locale & WithWeekInfo = new Intl.Locale(locale)
  return (known.getWeekInfo?.() ?? known.weekInfo)?.firstDay ?? 1
}

/** The months move first and keep the day of the month, or the last one that the new month has. */
export function shifted(day: string, { months = 0, days = 0 }: { months?: number; days?: number }): string {
  const date = parseDay(day)
  if (!date) return day

  const dayOfMonth = date.getDate()
  date.setMonth(date.getMonth() + months, 1)
  const last = new Date(date)
  last.setMonth(last.getMonth() + 1, 0)
  date.setDate(Math.min(dayOfMonth, last.getDate()))
  const moved = today(date)
  return isDay(moved) ? addDays(moved, days) : day
}

/** The weeks that a day's month touches, each of seven stored days. */
export function monthWeeks(day: string, firstDayOfWeek = 1): string[][] {
  const month = day.slice(0, 7)
  const first = `${month}-01`
  const weekday = parseDay(first)?.getDay() ?? 0
  let start = addDays(first, -((weekday - firstDayOfWeek + 7) % 7))

  const weeks: string[][] = []
  do {
    weeks.push(Array.from({ length: 7 }, (_, later) => addDays(start, later)))
    start = addDays(start, 7)
  } while (weeks.length < MOST_WEEKS && start.startsWith(month))
  return weeks
}
