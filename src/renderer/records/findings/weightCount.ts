import type { CheckWeight } from '#renderer/model/checks/checkCatalogue.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

const COUNTED = {
  fix: { one: 'checks.fixOne', other: 'checks.fixOther' },
  review: { one: 'checks.reviewOne', other: 'checks.reviewOther' },
  note: { one: 'checks.noteOne', other: 'checks.noteOther' },
} as const satisfies Readonly<Record<CheckWeight, unknown>>

export function weightCount(weight: CheckWeight, count: number, t: Translate): string {
  return plural(t, COUNTED[weight], count)
}
