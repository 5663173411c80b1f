import { readOnce } from '../readOnce.ts'

/** What a step claims that could touch anything. */
const EVERYTHING = '*'

/** Whether two steps touch the same thing, given the keys that each of them writes. */
export const overlaps = (one: ReadonlySet<string>, other: ReadonlySet<string>): boolean =>
  overlapping(one)(other)

/** The same for one step and many others. */
export function overlapping(keys: ReadonlySet<string>): (others: ReadonlySet<string>) => boolean {
  const claimed = claimedKeys()
  claimed.add(keys)
  return claimed.overlap
}

/** The same for many steps that come one after another. */
export function claimedKeys() {
  const keys = new Set<string>()
  // A record stands in the way of its own fields.
  const above = new Set<string>()
  return {
    add(more: ReadonlySet<string>) {
      for (const key of more) keys.add(key)
      for (const part of pathsTo(more)) above.add(part)
    },
    overlap(others: ReadonlySet<string>): boolean {
      if (keys.has(EVERYTHING) || others.has(EVERYTHING)) return keys.size > 0 && others.size > 0
      return [...others].some((key) => above.has(key)) || pathsTo(others).some((part) => keys.has(part))
    },
  }
}

/** The keys with all that stand above them. */
const pathsTo = readOnce((keys: ReadonlySet<string>) =>
  [...keys].flatMap((key) => {
    const parts = key.split('/')
    return parts.map((_, at) => parts.slice(0, at + 1).join('/'))
  }),
)
