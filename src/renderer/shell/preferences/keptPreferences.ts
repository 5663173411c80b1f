import { changedPreferences, type PreferencesChange, type PreferencesStore } from './preferences.ts'
import { preferencesFrom, type StoredPreferences } from './storedPreferences.ts'

export interface KeptPreferences {
  /** The record as this page knows it, with what it has yet to write. */
  read(): StoredPreferences
  /** Holds at once; settles when the store has answered, whether or not it kept the change. */
  write(change: PreferencesChange): Promise<void>
}

/**
 * Writes a person's choices one after another. Other tabs write the same record, so each write lays only what
 * changed here over the record as it is stored by then. A change that did not land goes with the next write.
 */
export function keptPreferences(
  store: PreferencesStore,
  initial: unknown,
  /** Told of the first write of a run that fails. */
  onWriteFailed: (cause: unknown) => void,
): KeptPreferences {
  let stored = preferencesFrom(initial)
  let unwritten: readonly PreferencesChange[] = []
  let underway = Promise.resolve()
  let isFailing = false

  const land = async () => {
    const landing = unwritten
    if (landing.length === 0) return
    try {
      const next = landing.reduce(changedPreferences, (await store.read()) ?? stored)
      await store.write(next)
      stored = next
      unwritten = unwritten.slice(landing.length)
      isFailing = false
    } catch (cause) {
      if (!isFailing) onWriteFailed(cause)
      isFailing = true
    }
  }

  return {
    read: () => unwritten.reduce(changedPreferences, stored),
    write(change) {
      unwritten = [...unwritten, change]
      underway = underway.then(land)
      return underway
    },
  }
}
