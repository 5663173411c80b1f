import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { entriesOf, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { byName } from '#shared/order.ts'

/** Who can be chosen: those who are still here, by name. */
export function pickable(people: readonly RegisterEntry[], query = ''): readonly RegisterEntry[] {
  return entriesOf(people)
    .filter(({ state, name, email }) => state === 'active' && matchesQuery(query, [name, email]))
    .toSorted((one, other) => byName(one.name ?? '', other.name ?? ''))
}
