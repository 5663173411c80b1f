import { given } from '#shared/given.ts'

import { fold, queryTokens } from '../lists/searchStems.ts'
import type { PeopleMatcher } from '../people/peopleMatching.ts'
import { recordIndex, type SearchedModel, type SearchEntry, type SearchIndex } from './recordIndex.ts'
import { SEARCH_KINDS, type SearchKind, TREE_WIDE_KINDS } from './searchedRecords.ts'
import { type ShownAt, shownAt } from './shownAt.ts'
import { snippet } from './snippet.ts'

export const SEARCH_LIMIT_PER_KIND = 8

export interface SearchSource {
  /** The scope that keeps the records; absent where they come from several. */
  readonly scope?: string
  readonly model: SearchedModel
  /** Whether it answers for a record that other sources may hold too; without it, for all that it holds. */
  keep?(kind: SearchKind, id: string): boolean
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
  /** In the scope that keeps it; people are no scope's. */
  readonly opens: ShownAt
}

export interface FoundKind {
  readonly kind: SearchKind
  readonly hits: readonly SearchHit[]
  /** All that were found, also beyond the limit. */
  readonly count: number
}

interface Sought {
  readonly sources: readonly SearchSource[]
  readonly query: string
  readonly limitPerKind?: number | undefined
  /** The kinds that know no limit. */
  readonly whole?: ReadonlySet<SearchKind> | undefined
  /** Absent is every kind. */
  readonly kinds?: readonly SearchKind[] | undefined
  /** Absent where no register is read. */
  readonly people?: PeopleMatcher | undefined
}

/** What holds every word of a query, kind by kind, and in each kind what begins with the query first. */
export function searchAll(sought: Sought): readonly SearchHit[] {
  return searchKinds(sought).flatMap(({ hits }) => hits)
}

/** The same by kind, with how many there are beside those that the limit lets through. */
export function searchKinds({
  sources,
  query,
  limitPerKind = SEARCH_LIMIT_PER_KIND,
  whole,
  kinds = SEARCH_KINDS,
  people,
}: Sought): readonly FoundKind[] {
  const tokens = [...new Set(queryTokens(query))]
  if (tokens.length === 0) return []

  const indexed = sources.map((source) => ({ source, index: recordIndex(source.model) }))
  const matches = matcher(tokens, people)
  const written = tokens.filter((token) => !people?.(token).size)
  const mayHold = (text: string) => written.every((token) => text.includes(token))
  const opening = fold(query.trim())
  const asked = SEARCH_KINDS.filter((kind) => kinds.includes(kind))
  return asked.flatMap((kind): readonly FoundKind[] => {
    const limit = whole?.has(kind) ? Infinity : limitPerKind
    if (kind === 'person') {
      const found = people?.entries(tokens) ?? []
      return found.length > 0
        ? [{ kind, hits: found.slice(0, limit).map(personHit), count: found.length }]
        : []
    }

    const first: Matched[] = []
    const rest: Matched[] = []
    const taken = TREE_WIDE_KINDS.has(kind) ? new Set<string>() : undefined
    for (const { source, index } of indexed) {
      const { entries, text } = index.byKind.get(kind) ?? NONE
      if (!mayHold(text)) continue
      for (const entry of entries) {
        const { id } = entry.record
        if (!matches(entry) || source.keep?.(kind, id) === false) continue
        if (taken?.has(id)) continue
        taken?.add(id)
        const group = entry.proseOnly || entry.title.startsWith(opening) ? first : rest
        group.push({ entry, source, index })
      }
    }
    const hits = [...first, ...rest].slice(0, limit).map((each) => hitOf(each, query, tokens))
    return hits.length > 0 ? [{ kind, hits, count: first.length + rest.length }] : []
  })
}

const NONE = { entries: [], text: '' }

interface Matched {
  readonly entry: SearchEntry
  readonly source: SearchSource
  readonly index: SearchIndex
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

function hitOf({ entry, source, index }: Matched, query: string, tokens: readonly string[]): SearchHit {
  const { kind, record, title, proseOnly } = entry
  const { scope } = source
  const { elementName } = index
  const { id, label, status, variant, detail, about = [], prose } = record
  const isToldByTitle = !proseOnly && tokens.every((token) => title.includes(token))
  return {
    kind,
    id,
    title: record.title,
    about: about.map((element) => elementName(element) ?? element),
    snippet: prose && !isToldByTitle ? snippet(prose, query) : '',
    opens: shownAt(entry, (element) => elementName(element) !== undefined),
    ...given({ scope, label, status, variant, detail }),
  }
}

function personHit({ id, title, state }: ReturnType<PeopleMatcher['entries']>[number]): SearchHit {
  return { kind: 'person', id, title, status: state, about: [], snippet: '', opens: { page: 'people', id } }
}
