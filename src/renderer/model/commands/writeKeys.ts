import { isPlainRecord } from '../lists/plainData.ts'

/** Claims the whole scope. */
export const EVERYTHING = '*'

/** The keys of a patch: one for each field, or one for each key inside a field that is a record itself. */
export function patchWrites(key: string, patch?: unknown): string[] {
  const fields = isPlainRecord(patch) ? Object.entries(patch) : []
  if (fields.length === 0) return [key]
  return fields.flatMap(([field, value]) => {
    const inner = isPlainRecord(value) ? Object.keys(value) : []
    return inner.length > 0 ? each(`${key}/${field}`, inner) : [`${key}/${field}`]
  })
}

export function each(key: string, ids: readonly string[]): string[] {
  return ids.map((id) => `${key}/${id}`)
}
