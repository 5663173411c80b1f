import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { Settings } from '#renderer/model/repositories/repositories.ts'

/**
 * The settings with a patch merged in: a null takes its key away, a record is merged into the one it meets,
 * anything else replaces. Built from entries, so that a key such as "__proto__" is data like any other.
 */
export function patchSettings(settings: Settings, patch: Settings): Settings {
  const merged = new Map(Object.entries(settings))
  for (const [key, value] of Object.entries(patch)) {
    const held = merged.get(key)
    if (value === null) merged.delete(key)
    else if (isPlainRecord(value)) merged.set(key, patchSettings(isPlainRecord(held) ? held : {}, value))
    else merged.set(key, structuredClone(value))
  }
  return Object.fromEntries(merged)
}
