/** What a step claims that could touch anything. */
const EVERYTHING = '*'

/** Whether two steps touch the same thing, given the keys that each of them writes. */
export function overlaps(one: ReadonlySet<string>, other: ReadonlySet<string>): boolean {
  if (one.has(EVERYTHING) || other.has(EVERYTHING)) return one.size > 0 && other.size > 0
  return reaches(one, other) || reaches(other, one)
}

/** A record stands in the way of its own fields. */
function reaches(keys: ReadonlySet<string>, others: ReadonlySet<string>): boolean {
  return [...keys].some((key) => {
    const parts = key.split('/')
    return parts.some((_, at) => others.has(parts.slice(0, at + 1).join('/')))
  })
}
