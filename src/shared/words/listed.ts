import type { Translate } from './interpolate.ts'

/** Phrases as one list in words. */
export function listed(phrases: readonly string[], s: Translate): string {
  const last = phrases.at(-1) ?? ''
  return phrases.length > 1 ? s('common.listed', { head: phrases.slice(0, -1).join(', '), last }) : last
}
