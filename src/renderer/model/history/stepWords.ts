import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { formatDay } from '../days/dayWords.ts'
import type { ActivityLine } from './activityLine.ts'

/** What a step did. The kind of a row is named in the language of now, not in that of its making. */
export function stepWords(
  { key, name = '—', count = 1, asOf = '', typeKey, from = '', to = '' }: ActivityLine,
  s: Translate,
  language: Language,
): string {
  const day = formatDay(asOf, language)
  return s(key, { name, count, asOf: day, type: typeKey === undefined ? '' : s(typeKey), from, to })
}
