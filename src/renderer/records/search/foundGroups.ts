import type { PeopleMatcher } from '#renderer/model/people/peopleMatching.ts'
import {
  SEARCH_LIMIT_PER_KIND,
  type SearchHit,
  searchKinds,
  type SearchSource,
} from '#renderer/model/search/ranking.ts'
import type { SearchKind } from '#renderer/model/search/searchedRecords.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { KIND_LABEL } from './hitWords.ts'

/** A place to go to or a command to give, beside the records that a search finds. */
export interface PaletteLine {
  readonly id: string
  readonly label: string
  readonly hint?: string | undefined
  /** Its key, as people write it. */
  readonly keys?: string | undefined
  run(): void
}

export interface PaletteLines {
  readonly id: string
  readonly heading: string
  readonly lines: readonly PaletteLine[]
}

export type FoundRow = { readonly key: string } & (
  | { readonly hit: SearchHit }
  | { readonly line: PaletteLine }
  /** Shows the rest of its group. */
  | { readonly all: string; readonly count: number }
)

export interface FoundGroup {
  readonly id: string
  readonly heading: string
  /** The place of its first row among all rows. */
  readonly from: number
  readonly rows: readonly FoundRow[]
}

export interface Findable {
  readonly sources: readonly SearchSource[]
  readonly people: PeopleMatcher
  /** The lines for a query: those that lead, and those that come after the records. */
  lines(query: string): { readonly before: readonly PaletteLines[]; readonly after: readonly PaletteLines[] }
}

/** Everything that a query finds, group by group; `whole` names the groups of which all is shown. */
export function foundGroups(
  { sources, people, lines }: Findable,
  query: string,
  whole: ReadonlySet<string>,
  t: Translate,
): readonly FoundGroup[] {
  const { before, after } = lines(query)
  const isBlank = query.trim() === ''
  const ofLines = ({ id, heading, lines: all }: PaletteLines): Unplaced => {
    const shown = isBlank || whole.has(id) ? all : all.slice(0, SEARCH_LIMIT_PER_KIND)
    const rows = shown.map((line) => ({ key: line.id, line }))
    return { id, heading, rows: withRest(id, rows, all.length) }
  }
  const records = searchKinds({ sources, query, people, whole: whole as ReadonlySet<SearchKind> }).map(
    ({ kind, hits, count }): Unplaced => {
      const rows = hits.map((hit, at) => ({ key: `${kind} ${hit.scope} ${hit.id} ${at}`, hit }))
      return { id: kind, heading: t(KIND_LABEL[kind]), rows: withRest(kind, rows, count) }
    },
  )
  return placed([
    ...before.map(ofLines),
    // People go to a view as they go to a scope.
    ...records.filter(({ id }) => id === 'view'),
    ...records.filter(({ id }) => id !== 'view'),
    ...after.map(ofLines),
  ])
}

type Unplaced = Omit<FoundGroup, 'from'>

function placed(groups: readonly Unplaced[]): readonly FoundGroup[] {
  let from = 0
  return groups.flatMap((group) => {
    const at = from
    from += group.rows.length
    return group.rows.length > 0 ? [{ ...group, from: at }] : []
  })
}

function withRest(all: string, rows: readonly FoundRow[], count: number): readonly FoundRow[] {
  return count > rows.length ? [...rows, { key: `all:${all}`, all, count }] : rows
}
