import { given } from '#shared/given.ts'

import { fold, queryTokens } from '../lists/searchStems.ts'
import type { PeopleMatcher } from '../people/peopleMatching.ts'
import { recordIndex, type SearchedModel, type SearchEntry, type SearchIndex } from './recordIndex.ts'
import { SEARCH_KINDS, type SearchKind } from './searchedRecords.ts'
import { snippet } from './snippet.ts'

export const SEARCH_LIMIT_PER_KIND = 8

export interface SearchSource {
  /** The scope that keeps the records; absent where they come from several. */
  readonly scope?: string
  readonly model: SearchedModel
}

export interface SearchHit {
  readonly kind: SearchKind
  readonly id: string
  readonly scope?: string
  readonly title: string
  readonly label?: string
  readonly status?: string
  readonly variant?: string
  readonly detail?: string
  /** The names of the elements it is about. */
  readonly about: readonly string[]
  /** Empty where the title says it all. */
  readonly snippet: string
}

interface Sought {
  readonly sources: readonly SearchSource[]
  readonly query: string
  readonly limitPerKind?: number | undefined
  /** Absent is every kind. */
  readonly kinds?: readonly SearchKind[] | undefined
  /** Absent where no register is read. */
  readonly people?: PeopleMatcher | undefined
}

/** What holds every word of a query, kind by kind, and in each kind what begins with the query first. */
export function searchAll({
  sources,
  query,
  limitPerKind: limit = SEARCH_LIMIT_PER_KIND,
  kinds = SEARCH_KINDS,
  people,
}: Sought): readonly SearchHit[] {
  const tokens = queryTokens(query)
  if (tokens.length === 0) return []

  const indexed = sources.map((source) => ({ source, index: recordIndex(source.model) }))
  const matches = matcher(tokens, people)
  const opening = fold(query.trim())
  return SEARCH_KINDS.filter((kind) => kinds.includes(kind)).flatMap((kind): readonly SearchHit[] => {
    if (kind === 'person') return people ? personHits(people, tokens, limit) : []

    const first: SearchHit[] = []
    const rest: SearchHit[] = []
    for (const { source, index } of indexed) {
      for (const entry of index.byKind.get(kind) ?? []) {
        if (!matches(entry)) continue
        const group = entry.proseOnly || entry.title.startsWith(opening) ? first : rest
        if (group.length < limit) group.push(hitOf(entry, source, index, query, tokens))
        if (first.length === limit) return first
      }
    }
    return [...first, ...rest].slice(0, limit)
  })
}

/** A word may also name somebody whom the record only refers to, as far as names are shown. */
function matcher(tokens: readonly string[], people: PeopleMatcher | undefined) {
  const named = tokens.map((token) => ({ token, ids: people?.(token) }))
  return ({ haystack, people: mentioned, signed }: SearchEntry) =>
    named.every(
      ({ token, ids }) =>
        haystack.includes(token) ||
        (ids !== undefined &&
          ids.size > 0 &&
          (mentioned.some((id) => ids.has(id)) || signed.some((id) => ids.has(id) && !people?.apart(id)))),
    )
}

function hitOf(
  { kind, record, title, proseOnly }: SearchEntry,
  { scope }: SearchSource,
  { elementName }: SearchIndex,
  query: string,
  tokens: readonly string[],
): SearchHit {
  const { id, label, status, variant, detail, about = [], prose } = record
  const isToldByTitle = !proseOnly && tokens.every((token) => title.includes(token))
  return {
    kind,
    id,
    title: record.title,
    about: about.map((element) => elementName(element) ?? element),
    snippet: prose && !isToldByTitle ? snippet(prose, query) : '',
    ...given({ scope, label, status, variant, detail }),
  }
}

function personHits(people: PeopleMatcher, tokens: readonly string[], limit: number): readonly SearchHit[] {
  return people
    .entries(tokens)
    .slice(0, limit)
    .map(({ id, title, state }) => ({ kind: 'person', id, title, status: state, about: [], snippet: '' }))
}
