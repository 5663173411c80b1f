import { isPlainRecord } from './plainData.ts'

/** Whether two values hold the same data. A field without a value counts as absent, and order of fields as nothing. */
export function same(one: unknown, other: unknown): boolean {
  if (one === other) return true
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((item, at) => same(item, other[at]))
  }
  if (one instanceof Map && other instanceof Map) {
    return (
      one.size === other.size &&
      [...one].every(([key, value]) => other.has(key) && same(value, other.get(key)))
    )
  }
  if (!isPlainRecord(one) || !isPlainRecord(other)) return false
  const fields = fieldsSaid(one)
  return (
    fields.length === fieldsSaid(other).length &&
    fields.every((field) => Object.hasOwn(other, field) && same(one[field], other[field]))
  )
}

/** Hands on the former value while the next one says the same: what was worked out of that still holds. */
export function steady<Value>(): (next: Value) => Value {
  let latest: { readonly value: Value } | undefined
  return (next) => {
    if (!latest || !same(latest.value, next)) latest = { value: next }
    return latest.value
  }
}

const fieldsSaid = (record: { readonly [field: string]: unknown }) =>
  Object.keys(record).filter((field) => record[field] !== undefined)
