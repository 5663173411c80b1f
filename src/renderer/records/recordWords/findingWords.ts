/*
 * Puts a count of findings into words, with the translation key chosen by the weight of the check
 * and by singular or plural.
 */
import type { CheckWeight } from '#renderer/model/checks/checkCatalogue.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

const SAID: { readonly [Weight in CheckWeight]: { readonly one: string; readonly other: string } } = {
  fix: { one: 'checks.fixOne', other: 'checks.fixOther' },
  review: { one: 'checks.reviewOne', other: 'checks.reviewOther' },
  note: { one: 'checks.noteOne', other: 'checks.noteOther' },
}

/** Such as "3 things to look at". */
export function weightCount(weight: CheckWeight, count: number, s: Translate): string {
  // For “fix”, a count of 1 takes checks.fixOne; 0 and 2 take checks.fixOther.
  return plural(s, SAID[weight], count)
}
