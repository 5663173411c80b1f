/** Orders ids, names of files and other texts by character code: the same on every machine, in every language. */
export function byId(one: string, other: string): number {
  if (one === other) return 0
  return one < other ? -1 : 1
}

const NAMES = new Intl.Collator('en', { numeric: true })

/**
 * Orders names as people look for them, with "Line 2" before "Line 10". English, Dutch and German sort alike, so no
 * list depends on the language.
 */
export const byName: (one: string, other: string) => number = NAMES.compare
