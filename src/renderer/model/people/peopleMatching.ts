import { fold } from '../lists/searchStems.ts'
import { registerOf, resolvePerson, type RegisterEntry } from './registerEntry.ts'
import { shownEntry, type Showing, type ShownPerson, signatureApart } from './shownPerson.ts'

/** Finds people by what is shown of them, and by nothing else. */
export interface PeopleMatcher {
  /** The ids of those whose words hold the folded token, with the ids that were merged into theirs. */
  (token: string): ReadonlySet<string>
  /** Those whose words hold every token, each once. */
  entries(tokens: readonly string[]): readonly MatchedPerson[]
  apart(id: string): boolean
}

interface MatchedPerson {
  readonly id: string
  readonly title: string
  readonly state: RegisterEntry['state']
}

export function peopleMatching(
  people: readonly RegisterEntry[],
  words: (shown: ShownPerson) => string,
  showing?: Showing,
): PeopleMatcher {
  const register = registerOf(people)
  const titled = people.flatMap(({ id }) => {
    const entry = resolvePerson(id, register)
    if (!entry) return []
    const title = words(shownEntry(entry, showing))
    return [{ id, entry, title, folded: fold(title) }]
  })
  const known = new Map<string, ReadonlySet<string>>()
  const matching = (token: string) => {
    const found =
      known.get(token) ?? new Set(titled.filter(({ folded }) => folded.includes(token)).map(({ id }) => id))
    known.set(token, found)
    return found
  }
  return Object.assign(matching, {
    entries: (tokens: readonly string[]) =>
      titled
        .filter(({ id, entry, folded }) => id === entry.id && tokens.every((token) => folded.includes(token)))
        .map(({ id, title, entry: { state } }) => ({ id, title, state })),
    apart: (id: string) => signatureApart(id, register),
  })
}
