import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

interface Shown {
  readonly day: string
  readonly today: string
}

interface Words {
  readonly t: Translate
  readonly language: Language
}

/** The name over a picture or on paper, with the day that is shown where it is another than today. */
export function nameAsOf(name: string, { day, today }: Shown, { t, language }: Words): string {
  return day === today ? name : `${name} · ${t('export.asOf', { date: formatDay(day, language) })}`
}
