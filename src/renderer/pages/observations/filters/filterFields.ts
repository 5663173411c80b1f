/*
 * Translates between the stored observation filters and what the filter bar works with: fields
 * with options, the values chosen per field, and words that can be taken away. `chosenIn` and
 * `withChosen` run in opposite directions and must agree on the field ids that `filterFields`
 * gives out. `show` does not belong to the stored filters, so it is handed to `chosenIn`
 * separately and `withChosen` ignores it. The narrowing texts and hidden scopes are no such
 * fields; `filterChips` turns them into words instead.
 */
import type { FilterField, Filters, FilterWord } from '#renderer/kit/list/filterChoices.ts'
import { TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import type { ObservationFilters } from '#renderer/shell/preferences/savedFilters.ts'
import { OBSERVATION_TONES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { FilterText } from './applyFilters.ts'

/** The texts that narrow one kind of record. */
export const TEXT_FIELDS = {
  observations: { label: 'observation.filterObs', example: 'observation.filterObsExample' },
  causes: { label: 'observation.filterCause', example: 'observation.filterCauseExample' },
  roots: { label: 'observation.filterRoot', example: 'observation.filterRootExample' },
} as const satisfies Readonly<
  Partial<Record<FilterText, { readonly label: string; readonly example: string }>>
>

/** What can be chosen among few; `about` names the elements that observations are about. */
export function filterFields(
  about: readonly { readonly value: string; readonly label: string }[],
  t: Translate,
): FilterField[] {
  // The `about` field is left out while there is no element to choose. `narrow` turns true from
  // nine elements on: 8 gives false, 9 gives true.
  return [
    {
      id: 'tone',
      label: t('observation.toneLabel'),
      guide: 'observations.tone',
      options: OBSERVATION_TONES.map((value) => ({ value, label: t(TONE_WORD[value]) })),
    },
    {
      id: 'whose',
      label: t('observation.whoseLabel'),
      guide: 'observations.mine',
      options: [{ value: 'mine', label: t('observation.whoseMine') }],
    },
    ...(about.length > 0
      ? [{ id: 'about', label: t('observation.aboutField'), options: about, narrow: about.length > 8 }]
      : []),
    {
      id: 'show',
      label: t('observation.showLabel'),
      options: [
        { value: 'merged', label: t('observation.showMerged') },
        { value: 'archived', label: t('observation.showArchived') },
      ],
    },
  ]
}

/** The values chosen in those fields. */
export function chosenIn({ tonesOff, mine, about }: ObservationFilters, show: readonly string[]): Filters {
  // Tones are stored as those switched off but chosen as those left on, so the list is inverted
  // here. With none off the key is left out; with every tone off it is an empty list, which
  // `withChosen` still reads as a choice because an empty array is truthy.
  return {
    ...(tonesOff.length > 0 && { tone: OBSERVATION_TONES.filter((tone) => !tonesOff.includes(tone)) }),
    ...(mine && { whose: ['mine'] }),
    ...(about && { about }),
    ...(show.length > 0 && { show }),
  }
}

/** The filters with those fields as they were chosen; a field without a value narrows nothing. */
export function withChosen(
  { about: _about, ...filters }: ObservationFilters,
  { tone, whose, about }: Filters,
): ObservationFilters {
  // The old `about` was taken out of the spread, because otherwise clearing that field would leave
  // the earlier elements in place.
  return {
    ...filters,
    tonesOff: tone ? OBSERVATION_TONES.filter((each) => !tone.includes(each)) : [],
    mine: whose !== undefined,
    ...(about && { about }),
  }
}

type Change = (change: (now: ObservationFilters) => ObservationFilters) => void

/** What the other filters ask for, in words that can be taken away. */
export function filterChips(
  filters: ObservationFilters,
  scopesOff: number,
  setFilters: Change,
  t: Translate,
): FilterWord[] {
  const texts = (Object.keys(TEXT_FIELDS) as (keyof typeof TEXT_FIELDS)[])
    .filter((field) => filters[field].trim() !== '')
    .map((field): FilterWord => {
      // A text of spaces alone gets no chip, and the word shows the trimmed text, so " late "
      // reads as "late".
      const label = t(TEXT_FIELDS[field].label)
      return {
        id: field,
        label,
        word: `${label}: ${filters[field].trim()}`,
        // Passing a function clears this one field on the filters as they stand at the press, not
        // on those this chip was built from.
        onRemove: () => setFilters((now) => ({ ...now, [field]: '' })),
      }
    })
  if (scopesOff === 0) return texts
  return [
    ...texts,
    {
      id: 'scopesOff',
      label: t('observation.filterScopes'),
      word: plural(t, { one: 'observation.scopesOffOne', other: 'observation.scopesOff' }, scopesOff),
      onRemove: () => setFilters((now) => ({ ...now, scopesOff: [] })),
    },
  ]
}
