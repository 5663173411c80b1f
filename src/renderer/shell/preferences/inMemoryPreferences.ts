import type { PreferencesStore } from './preferences.ts'
import type { StoredPreferences } from './storedPreferences.ts'

/** Keeps the preferences for as long as the page lives, where nothing can be stored. */
export class InMemoryPreferencesStore implements PreferencesStore {
  readonly id = 'memory'
  #kept: StoredPreferences | undefined

  constructor(kept?: StoredPreferences) {
    this.#kept = structuredClone(kept)
  }

  read(): Promise<StoredPreferences | undefined> {
    return Promise.resolve(structuredClone(this.#kept))
  }

  write(preferences: StoredPreferences): Promise<void> {
    this.#kept = structuredClone(preferences)
    return Promise.resolve()
  }
}
