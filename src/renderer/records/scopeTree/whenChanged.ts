import { formatMoment } from '#renderer/model/days/dayWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

export function whenChanged(updatedAt: string | undefined, language: Language, s: Translate): string {
  const date = new Date(updatedAt ?? '')
  if (Number.isNaN(date.getTime())) return s('picker.never')
  return s('picker.changed', { when: formatMoment(date, language) })
}
