import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { MapRow } from '#renderer/model/sheets/readMap.ts'

export type FunctionFilter = 'all' | 'gaps' | 'overlaps'

const KEEPS: Readonly<Record<FunctionFilter, (row: MapRow) => boolean>> = {
  all: () => true,
  gaps: ({ coverage }) => coverage === 'uncovered',
  overlaps: ({ supportedBy }) => supportedBy.length > 1,
}

/** The functions that hold no others, as they are asked for. */
export function filtered(rows: readonly MapRow[], filter: FunctionFilter, query = ''): readonly MapRow[] {
  return rows.filter(
    (row) =>
      row.leaf && KEEPS[filter](row) && (query.trim() === '' || matchesQuery(query, [row.element.name])),
  )
}
