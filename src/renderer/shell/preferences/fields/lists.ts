/*
 * Types the stored fields for lists and reads the project order, where a missing or unknown value
 * counts as 'name'.
 */
import type { SavedFilter } from '../savedFilters.ts'
import type { StoredPreferences } from '../storedPreferences.ts'

export interface ListFields {
  readonly projectOrder?: ProjectOrder
  readonly observationFilters?: readonly SavedFilter[]
}

/** How the organisation's scopes are sorted. */
export type ProjectOrder = 'name' | 'updated'

export function readProjectOrder({ projectOrder }: StoredPreferences): ProjectOrder {
  return projectOrder === 'updated' ? 'updated' : 'name'
}
