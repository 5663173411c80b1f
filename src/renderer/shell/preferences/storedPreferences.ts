import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

/** The record as it was read. Anything may stand in it, so each field is read through its group's reader. */
export type StoredPreferences = Readonly<Record<string, unknown>>

export function preferencesFrom(value: unknown): StoredPreferences {
  return isPlainRecord(value) ? value : {}
}

/** What a field that is a map holds under a key of its own. */
export function entryOf(map: unknown, key: string): unknown {
  const entries = preferencesFrom(map)
  return Object.hasOwn(entries, key) ? entries[key] : undefined
}

/** The map with one entry replaced. */
export function withEntry(map: unknown, key: string, value: unknown): StoredPreferences {
  return { ...preferencesFrom(map), [key]: value }
}
