/*
 * Saves, recalls and describes named filters as plain functions that return new values and leave
 * their arguments unchanged. Storing the resulting list is left to the caller.
 */
import { TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import type { ObservationFilters, SavedFilter } from '#renderer/shell/preferences/savedFilters.ts'
import { OBSERVATION_TONES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

/** Saves filters under a name, in place of those that bear it already. */
export function saveFilter(
  list: readonly SavedFilter[],
  given: string,
  filters: ObservationFilters,
): readonly SavedFilter[] {
  // Trimming comes before the comparison, so " Mine " replaces "Mine"; upper and lower case still
  // differ.
  const name = given.trim()
  if (name === '') return list
  const saved = { name, filters }
  // A replaced entry keeps its position, while a new name goes to the end.
  return list.some((each) => each.name === name)
    ? list.map((each) => (each.name === name ? saved : each))
    : [...list, saved]
}

/** The filters as they were saved, without scopes that are not looked at. */
export function recallFilter({ filters }: SavedFilter, scopes: readonly string[]): ObservationFilters {
  return { ...filters, scopesOff: filters.scopesOff.filter((scope) => scopes.includes(scope)) }
}

/** What filters narrow, in one line. */
export function describeFilters(filters: ObservationFilters, t: Translate): string {
  const { observations, causes, roots, search, scopesOff, tonesOff, mine, about } = filters
  // Gives false for a blank query, which the final `filter(Boolean)` drops.
  const asked = (field: string, query: string) => query.trim() !== '' && `${t(field)}: ${query.trim()}`
  const tones = OBSERVATION_TONES.filter((tone) => !tonesOff.includes(tone))
  // Tones are described by those left on, not by those hidden. Parts that do not narrow are falsy
  // and vanish before joining, so no stray separators remain; with every tone off the joined names
  // are empty and vanish as well.
  return [
    asked('observation.filterObs', observations),
    asked('observation.filterCause', causes),
    asked('observation.filterRoot', roots),
    search.trim() !== '' && `“${search.trim()}”`,
    scopesOff.length > 0 &&
      plural(t, { one: 'observation.scopesOffOne', other: 'observation.scopesOff' }, scopesOff.length),
    tonesOff.length > 0 && tones.map((tone) => t(TONE_WORD[tone])).join(', '),
    mine && t('observation.whoseMine'),
    about && `${t('observation.aboutField')}: ${about.length}`,
  ]
    .filter(Boolean)
    .join(' · ')
}
