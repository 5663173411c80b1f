import { type StoredPreferences, entryOf, withEntry } from '../storedPreferences.ts'

export interface VisitFields {
  /** The path of the scope last opened. */
  readonly lastScope?: string
  /** What screens keep for their reader between visits, by a key of their own. */
  readonly kept?: Readonly<Record<string, unknown>>
  /** The places last worked in, the newest first, by source. */
  readonly recentPlaces?: Readonly<Record<string, unknown>>
}

/** A place that a person worked in, as it was called then. */
export interface RecentPlace {
  readonly scope: string
  readonly page: string
  readonly id?: string
  /** The name of the view; only views have one. */
  readonly name?: string
  /** The name of the scope. */
  readonly in: string
  /** When it was remembered, as ISO text. */
  readonly at: string
}

export function readKept({ kept }: StoredPreferences, key: string): unknown {
  return entryOf(kept, key)
}

export function valueKept(key: string, value: unknown) {
  return ({ kept }: StoredPreferences): VisitFields => ({ kept: withEntry(kept, key, value) })
}
