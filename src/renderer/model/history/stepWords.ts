import type { Translate } from '#shared/words/interpolate.ts'

import type { ActivityLine } from './activityLine.ts'

/** What a step did. The kind of a row is named in the language of now, not in that of its making. */
export function stepWords(
  { key, name = '—', count = 1, asOf = '', typeKey, from = '', to = '' }: ActivityLine,
  s: Translate,
): string {
  return s(key, { name, count, asOf, type: typeKey === undefined ? '' : s(typeKey), from, to })
}
