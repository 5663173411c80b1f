import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import type { PreferencesStore } from './preferences.ts'
import type { StoredPreferences } from './storedPreferences.ts'

const PREFERENCES_KEY = 'tolmar.preferences'

/** What does not read counts as none. */
export function preferencesIn(storage: KeyValueStore, key = PREFERENCES_KEY): StoredPreferences | undefined {
  try {
    const stored: unknown = JSON.parse(storage.getItem(key) ?? '')
    return isPlainRecord(stored) ? stored : undefined
  } catch {
    return undefined
  }
}

/** Keeps the preferences in the browser's texts. */
export class WebStoragePreferencesStore implements PreferencesStore {
  readonly id = 'browser-storage'
  readonly #storage: KeyValueStore
  readonly #key: string

  constructor(storage: KeyValueStore, key = PREFERENCES_KEY) {
    this.#storage = storage
    this.#key = key
  }

  async read(): Promise<StoredPreferences | undefined> {
    return preferencesIn(this.#storage, this.#key)
  }

  async write(preferences: StoredPreferences): Promise<void> {
    this.#storage.setItem(this.#key, JSON.stringify(preferences))
  }
}
