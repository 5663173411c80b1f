import { isPlainRecord } from './plainData.ts'

/** Whether two values hold the same data. A field without a value counts as absent, and order of fields as nothing. */
export function same(one: unknown, other: unknown): boolean {
  if (one === other) return true
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((item, at) => same(item, other[at]))
  }
  if (one instanceof Map && other instanceof Map) return sameFields(one, other)
  if (!isPlainRecord(one) || !isPlainRecord(other)) return false
  return sameFields(new Map(Object.entries(one)), new Map(Object.entries(other)))
}

function sameFields(one: ReadonlyMap<unknown, unknown>, other: ReadonlyMap<unknown, unknown>): boolean {
  const count = (fields: ReadonlyMap<unknown, unknown>) =>
    [...fields.values()].filter((value) => value !== undefined).length
  return (
    count(one) === count(other) &&
    [...one].every(([key, value]) => value === undefined || (other.has(key) && same(value, other.get(key))))
  )
}
