/** A record as JSON has it: no list, no date, no map. */
export function isPlainRecord(value: unknown): value is { readonly [field: string]: unknown } {
  if (typeof value !== 'object' || value === null) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

/** The record without the fields that hold no value, so that what is absent is absent. */
export function filled<R extends object>(record: R): R {
  const fields = Object.entries(record)
  if (fields.every(([, value]) => value !== undefined)) return record
  return Object.fromEntries(fields.filter(([, value]) => value !== undefined)) as R
}
