import type { PosterItem } from '#renderer/model/kinds/diagram.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'

import { drawnOnSheet } from '../lenses/sheetRows.ts'

/** Something on a sheet whose name holds what is sought. */
export interface FindHit {
  readonly id: string
  readonly name: string
  /** The name of what it stands in. */
  readonly within?: string
}

/** What a sheet draws by its names, then the notes of its poster by their words. */
export function sheetHits(
  laidOut: LaidOutSheet,
  items: readonly PosterItem[],
  query: string,
): readonly FindHit[] {
  if (query.trim() === '') return []
  const drawn = drawnOnSheet(laidOut).map(({ element: { id, name }, within }): FindHit => ({
    id,
    name,
    ...(within !== undefined && { within }),
  }))
  const notes = items.map(({ id, text, alt }): FindHit => ({ id, name: text ?? alt ?? '' }))
  return [...drawn, ...notes].filter(({ name }) => matchesQuery(query, [name]))
}
