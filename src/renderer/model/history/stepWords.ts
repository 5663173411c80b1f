import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { formatDay } from '../days/dayWords.ts'
import type { ActivityLine } from './activityLine.ts'

/** What a step did. The kind of a row is named in the language of now, not in that of its making. */
export function stepWords(
  { key, name = '—', count = 1, asOf = '', typeKey, from = '', to = '' }: ActivityLine,
  s: Translate,
  /** Without one a day stays as it is written. */
  language?: Language,
): string {
  const day = language === undefined ? asOf : formatDay(asOf, language)
  const said = (count > 1 && OF_SEVERAL.get(key)) || key
  const type = typeKey === undefined ? '' : s(typeKey)
  return s(said, { name, count, more: count - 1, asOf: day, type, from, to })
}

/** A line names only the first element, and nobody would look for the others. */
const OF_SEVERAL = new Map([
  ['activity.elementAdded', 'activity.elementsAdded'],
  ['activity.elementChanged', 'activity.elementsChanged'],
  ['activity.elementDeleted', 'activity.elementsDeleted'],
])
