import { clockTime, formatDay } from '#renderer/model/days/dayWords.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

/** When something was done, as a person reads it: of today only the time. */
export function day(at: number | string, language: Language, s: Translate, now = new Date()): string {
  const date = new Date(at)
  const time = clockTime(date, language)
  const on = today(date)
  return on === today(now) ? s('work.today', { time }) : `${formatDay(on, language)}, ${time}`
}
