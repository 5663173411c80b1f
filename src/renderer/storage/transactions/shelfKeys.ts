import type { KeySpan } from './transactionalStore.ts'

const SEPARATOR = '\0'
const DIGITS = 16

/**
 * A key of several parts, sorted by the first, then the next. Only the last part may hold any text; the
 * ones before it (ids, kinds, paths) never hold the separator. An empty last part gives the lowest key of
 * all that share the parts before it, which `prefix` turns into their range.
 */
export function keyOf(...parts: readonly (string | number)[]): string {
  return parts.map((part) => (typeof part === 'number' ? sequenceKey(part) : part)).join(SEPARATOR)
}

/** Sorts as the numbers do. */
export function sequenceKey(number: number): string {
  return String(number).padStart(DIGITS, '0')
}

/** The number that a key ends with. */
export function numberIn(key: string): number {
  return Number(lastPartOf(key))
}

export function lastPartOf(key: string): string {
  return key.slice(key.lastIndexOf(SEPARATOR) + 1)
}

/** Every key that begins with this one. */
export function prefix(key: string): KeySpan {
  if (key === '') return {}
  const last = key.charCodeAt(key.length - 1)
  return { from: key, below: key.slice(0, -1) + String.fromCharCode(last + 1) }
}

/** Everything kept for one scope on a shelf whose keys begin with the scope's id. */
export function ofScope(scope: string): KeySpan {
  return prefix(keyOf(scope, ''))
}
