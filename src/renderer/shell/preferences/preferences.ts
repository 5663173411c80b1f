import { given } from '#shared/given.ts'

import type { AppearanceFields } from './fields/appearance.ts'
import type { BoardFields } from './fields/board.ts'
import type { ListFields } from './fields/lists.ts'
import type { SourceFields } from './fields/sources.ts'
import type { VisitFields } from './fields/visits.ts'
import type { WidthFields } from './fields/widths.ts'
import type { StoredPreferences } from './storedPreferences.ts'

/** What one person chose for themselves on this machine, with each field as we write it. */
interface Preferences
  extends AppearanceFields, BoardFields, ListFields, SourceFields, VisitFields, WidthFields {}

/** The fields to write, each replaced whole; an undefined one is taken away. */
export type PreferencesPatch = { readonly [Field in keyof Preferences]?: Preferences[Field] | undefined }

/** A function changes what stands in a field at the moment of writing, such as one entry of a map. */
export type PreferencesChange = PreferencesPatch | ((stored: StoredPreferences) => PreferencesPatch)

export interface PreferencesStore {
  readonly id: string
  read(): Promise<StoredPreferences | undefined>
  /** Replaces the record whole. */
  write(preferences: StoredPreferences): Promise<void>
}

export function changedPreferences(stored: StoredPreferences, change: PreferencesChange): StoredPreferences {
  const patch = typeof change === 'function' ? change(stored) : change
  return given({ ...stored, ...patch })
}
