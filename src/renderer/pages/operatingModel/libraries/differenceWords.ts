/*
 * Puts the differences between an organisation's records and their library entries into translated
 * words, at two lengths. One path gives a full sentence for a single difference, the other a short
 * comma-separated summary of several. Both deal first with the kinds that concern no field, such
 * as a version or a vanished entry, because FIELD_WORD has no word for those and can be read only
 * once they are ruled out.
 */
import type { Translate } from '#shared/words/interpolate.ts'

import type { Difference, DifferingField } from './libraryDifferences.ts'

/**
 * The satisfies check makes a new DifferingField fail to compile until it has a word here, while
 * as const keeps the exact keys for t.
 */
const FIELD_WORD = {
  description: 'operating.field.description',
  duty: 'operating.field.duty',
  group: 'operating.field.group',
  limit: 'operating.field.limit',
  manages: 'operating.field.manages',
  name: 'operating.field.name',
  purpose: 'operating.field.purpose',
  short: 'operating.field.short',
  slot: 'operating.field.slot',
  spans: 'operating.field.spans',
  top: 'operating.field.top',
  within: 'operating.field.within',
} as const satisfies Readonly<Record<DifferingField, string>>

export function differenceSentence(difference: Difference, t: Translate): string {
  const { item, what, about, here = '', there = '', chosen, moved } = difference
  const { name } = item
  if (what === 'own') return t('operating.diff.own', { name })
  if (what === 'libraryGone') return t('operating.diff.libraryGone', { name })
  if (what === 'entryGone') return t('operating.diff.entryGone', { name })
  if (what === 'version') return t('operating.diff.version', { name, here, there })
  // A name chosen when the record came in is told as a renaming, ahead of the general field
  // sentence.
  if (chosen !== undefined) return t('operating.diff.renamed', { name, chosen })
  const said = {
    name,
    field: t(FIELD_WORD[what]),
    here: valueWord(here, there, t),
    there: valueWord(there, here, t),
  }
  if (about === undefined) return t(moved ? 'operating.diff.moved' : 'operating.diff.field', said)
  return t(moved ? 'operating.diff.movedAbout' : 'operating.diff.about', { ...said, about })
}

/** What is only set or not is told by the other side, where this one has nothing. */
function valueWord(value: string, other: string, t: Translate): string {
  if (value === 'true') return t('operating.value.yes')
  // With nothing on this side, 'true' on the other means a yes-or-no value, so the word is "no";
  // against '3–5' it would be "none".
  return value || t(other === 'true' ? 'operating.value.no' : 'operating.value.none')
}

/** What was changed of one record since it came in, in a few words. */
export function changedWords(changed: readonly Difference[], t: Translate): string {
  if (changed.length === 0) return t('operating.changedNothing')
  // The Set drops repeated phrases and keeps the order in which they first came.
  return [...new Set(changed.map((difference) => changedWord(difference, t)))].join(', ')
}

function changedWord({ what, about = '', here = '', there = '' }: Difference, t: Translate): string {
  if (what === 'version') return t('operating.changedVersion', { here, there })
  if (what === 'own' || what === 'libraryGone' || what === 'entryGone') return t('operating.changedGone')
  // The trim removes the space left over when the difference is about nothing in particular.
  return `${t(FIELD_WORD[what])} ${about}`.trim()
}
