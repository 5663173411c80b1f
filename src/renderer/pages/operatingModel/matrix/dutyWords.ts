import type { Duty, Raci } from '#renderer/model/kinds/role.ts'
import { isResponsible, raciSaid } from '#renderer/model/organisation/duties.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { DutyMark } from './matrixView.ts'

/** A letter as people read and choose it. */
export type CellLetter = Raci | 'A/R'

export const CELL_LETTERS: readonly CellLetter[] = ['R', 'A', 'A/R', 'C', 'I']

export const LETTER_WORD = {
  R: 'operating.raci.R',
  A: 'operating.raci.A',
  'A/R': 'operating.raci.AR',
  C: 'operating.raci.C',
  I: 'operating.raci.I',
} as const satisfies Readonly<Record<CellLetter, string>>

export const MARK_WORD = {
  confirmed: 'certainty.confirmed',
  assumed: 'certainty.assumed',
  unsaid: 'certainty.unsaid',
} as const satisfies Readonly<Record<DutyMark, string>>

/** What is said of a duty beside its letter; the empty text for nothing. */
export function besideWords({ certainty, source }: Duty, t: Translate): string {
  return [certainty && t(MARK_WORD[certainty]), source !== undefined && t('operating.sourceSaid', { source })]
    .filter(Boolean)
    .join(' · ')
}

export function dutyWords(duty: Duty, t: Translate): string {
  return [t(LETTER_WORD[raciSaid(duty)]), besideWords(duty, t)].filter(Boolean).join(' · ')
}

/** How often each letter stands among duties: “1 A, 2 R”. An A/R counts for both of its letters. */
export function letterCounts(duties: readonly Duty[]): string {
  const counts = (['A', 'R', 'C', 'I'] as const).map((letter) => ({
    letter,
    count: duties.filter((duty) => (letter === 'R' ? isResponsible(duty) : duty.raci === letter)).length,
  }))
  return counts
    .filter(({ count }) => count > 0)
    .map(({ letter, count }) => `${count} ${letter}`)
    .join(', ')
}
