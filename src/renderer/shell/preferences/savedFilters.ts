import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'

import type { StoredPreferences } from './storedPreferences.ts'

/** What narrows the observations, their causes and solutions. */
export interface ObservationFilters {
  /** Scopes whose records are hidden, by path. */
  readonly scopesOff: readonly string[]
  readonly observations: string
  readonly causes: string
  readonly roots: string
  readonly search: string
  readonly tonesOff: readonly ObservationTone[]
  readonly mine: boolean
  /** Ids of the elements that observations must be about. */
  readonly about?: readonly string[]
}

type ObservationTone = 'bright' | 'neutral' | 'problem'

export interface SavedFilter {
  readonly name: string
  readonly filters: ObservationFilters
}

const TONES: readonly ObservationTone[] = ['bright', 'neutral', 'problem']

/** The filters that a person saved; an entry that does not read is left out. */
export function readSavedFilters({ observationFilters }: StoredPreferences): readonly SavedFilter[] {
  if (!Array.isArray(observationFilters)) return []
  return observationFilters.flatMap((entry: unknown) => {
    if (!isPlainRecord(entry) || !isText(entry.name) || !isPlainRecord(entry.filters)) return []
    const name = entry.name.trim()
    return name === '' ? [] : [{ name, filters: filtersFrom(entry.filters) }]
  })
}

function filtersFrom(stored: { readonly [field: string]: unknown }): ObservationFilters {
  const about = textsIn(stored.about)
  return {
    scopesOff: textsIn(stored.scopesOff),
    observations: textIn(stored.observations),
    causes: textIn(stored.causes),
    roots: textIn(stored.roots),
    search: textIn(stored.search),
    tonesOff: tonesOffIn(stored),
    mine: stored.mine === true,
    ...(about.length > 0 && { about }),
  }
}

/** Earlier versions kept one choice of tones instead of those that are off. */
function tonesOffIn({ tonesOff, tone }: { readonly [field: string]: unknown }): readonly ObservationTone[] {
  if (Array.isArray(tonesOff)) return TONES.filter((each) => tonesOff.includes(each))
  if (tone === 'bright') return ['neutral', 'problem']
  return tone === 'problems' ? ['bright'] : []
}

const textIn = (value: unknown): string => (isText(value) ? value : '')

const textsIn = (value: unknown): readonly string[] => (Array.isArray(value) ? value.filter(isText) : [])
