import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { entriesOf, type RegisterEntry, standingOn } from '#renderer/model/people/registerEntry.ts'
import { byName } from '#shared/order.ts'

/** Who can be chosen: those who are still here, by name. */
export function pickable(
  people: readonly RegisterEntry[],
  today: string,
  query = '',
): readonly RegisterEntry[] {
  const found = entriesOf(people)
    .filter((person) => standingOn(person, today) === 'active')
    .filter(({ name, email }) => matchesQuery(query, [name, email]))
    .toSorted((one, other) => byName(one.name ?? '', other.name ?? ''))
  return namedFirst(found, query, ({ name }) => name)
}

/** Whoever has the words in their name goes first, since an address that all of them share holds almost any letter. */
export function namedFirst<Found>(
  found: readonly Found[],
  query: string,
  nameOf: (each: Found) => string | undefined,
): Found[] {
  const rank = (each: Found) => (matchesQuery(query, [nameOf(each)]) ? 0 : 1)
  return found.toSorted((one, other) => rank(one) - rank(other))
}
