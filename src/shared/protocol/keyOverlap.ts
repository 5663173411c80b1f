/** What a step claims that could touch anything. */
const EVERYTHING = '*'

/** Whether two steps touch the same thing, given the keys that each of them writes. */
export const overlaps = (one: ReadonlySet<string>, other: ReadonlySet<string>): boolean =>
  overlapping(one)(other)

/** The same for one step and many others. */
export function overlapping(keys: ReadonlySet<string>): (others: ReadonlySet<string>) => boolean {
  // A record stands in the way of its own fields.
  const above = new Set([...keys].flatMap(pathTo))
  return (others) => {
    if (keys.has(EVERYTHING) || others.has(EVERYTHING)) return keys.size > 0 && others.size > 0
    return [...others].some((key) => above.has(key) || pathTo(key).some((part) => keys.has(part)))
  }
}

function pathTo(key: string): readonly string[] {
  const parts = key.split('/')
  return parts.map((_, at) => parts.slice(0, at + 1).join('/'))
}
