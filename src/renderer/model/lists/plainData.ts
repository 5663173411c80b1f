/** A record as JSON has it: no list, no date, no map. */
export function isPlainRecord(value: unknown): value is { readonly [field: string]: unknown } {
  if (typeof value !== 'object' || value === null) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

export const isText = (value: unknown): value is string => typeof value === 'string'

/** Whether a value is a list of texts. */
export function isTextList(value: unknown): value is readonly string[] {
  return Array.isArray(value) && value.every(isText)
}

export function isRowWithId(value: unknown): value is { readonly id: string } {
  return isPlainRecord(value) && isText(value.id)
}

export function isRowsWithId(value: unknown): value is readonly { readonly id: string }[] {
  return Array.isArray(value) && value.every(isRowWithId)
}

/** Every text in it, however deep. */
export function textsIn(value: unknown): string[] {
  if (isText(value)) return [value]
  if (Array.isArray(value)) return value.flatMap(textsIn)
  if (value instanceof Map) return textsIn([...(value as ReadonlyMap<unknown, unknown>)])
  return isPlainRecord(value) ? Object.values(value).flatMap(textsIn) : []
}
