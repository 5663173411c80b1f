import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

export type Days = Pick<Relation, 'validFrom' | 'validUntil'>

/** The days as an editor holds them; the empty text is no day. */
export interface TypedDays {
  readonly validFrom?: string
  readonly validUntil?: string
}

/** The days on which a line is there. */
export function validWords({ validFrom, validUntil }: Days, language: Language, t: Translate): string {
  if (!validFrom && !validUntil) return t('inspector.always')
  const from = validFrom ? formatDay(validFrom, language) : t('inspector.noStart')
  const until = validUntil ? formatDay(validUntil, language) : t('inspector.noEnd')
  return `${from} – ${until}`
}

/** Whether a line with these days would be there at all. */
export function daysHold(line: Days, typed: TypedDays): boolean {
  const from = typed.validFrom ?? line.validFrom
  const until = typed.validUntil ?? line.validUntil
  return !from || !until || from <= until
}
