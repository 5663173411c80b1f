import type { ReactNode } from 'react'

import type { FilterField } from '#renderer/kit/list/filterChoices.ts'
import type { ListReaders, SortKey } from '#renderer/kit/list/listView.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import type { RegisterRecord } from '#renderer/model/registers/registerRecords.ts'

/** How one tab reads its rows. */
export interface RegisterTab<Row extends RegisterRecord> {
  readonly rows: readonly Row[]
  readonly itemLabel: string
  readonly emptyTitle: string
  /** What the preview calls the rows together. */
  readonly listWord: string
  /** The page that tells what depends on a row. */
  readonly report?: { readonly page: 'platform' | 'service'; readonly label: string }
  /** By these names the help and the learning paths find a row, and the press that opens its record. */
  readonly rowGuide: string
  readonly openRowGuide: string
  readonly columns: readonly RegisterColumn<Row>[]
  /** The ids of the columns by which the rows can be grouped, where they are offered in another order. */
  readonly groupings?: readonly string[]
  readonly filters: readonly RegisterFilter<Row>[]
  wordsOf(row: Row): readonly string[]
  /** What is found about a row and nobody accepted. */
  instancesOf(id: string): readonly CheckInstance[]
  /** Those without a value are not shown. */
  factsOf(row: Row): readonly (readonly [label: string, value: ReactNode])[]
}

export interface RegisterColumn<Row> {
  readonly id: string
  readonly label: string
  readonly width?: string
  readonly guide?: string
  /** It shows only once the person asks for it. */
  readonly extra?: true
  cell(row: Row): ReactNode
  sortKey(row: Row): SortKey
  /** The rows can be grouped by it. */
  groupOf?(row: Row): string
}

export interface RegisterFilter<Row> extends FilterField {
  valueOf(row: Row): string
}

export function groupingsOf<Row extends RegisterRecord>({
  columns,
  groupings,
}: RegisterTab<Row>): readonly RegisterColumn<Row>[] {
  const offered = columns.filter(({ groupOf }) => groupOf)
  if (!groupings) return offered
  return offered.toSorted((one, other) => groupings.indexOf(one.id) - groupings.indexOf(other.id))
}

export function readersOf<Row extends RegisterRecord>({
  columns,
  filters,
  wordsOf,
}: RegisterTab<Row>): ListReaders<Row> {
  return {
    words: wordsOf,
    filterBy: Object.fromEntries(filters.map(({ id, valueOf }) => [id, valueOf])),
    sortBy: Object.fromEntries([
      ['', ({ name }: Row) => name],
      ...columns.map(({ id, sortKey }) => [id, sortKey] as const),
    ]),
    groupBy: Object.fromEntries(
      columns.flatMap(({ id, groupOf }) =>
        groupOf
          ? [
              [
                id,
                (row: Row) => {
                  const label = groupOf(row)
                  return { id: label, label }
                },
              ] as const,
            ]
          : [],
      ),
    ),
  }
}
