import { isOfRow, type RowMatch, rowId } from '#renderer/model/people/peopleCsv.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'

/** Whom somebody of a list was shown as, and is not: people of the register, and of rows that are in it by now. */
export function othersThan(match: RowMatch, added: ReadonlyMap<RowMatch, RegisterEntry>): readonly string[] {
  if (match.as !== 'flagged') return []
  const rows = new Map(Array.from(added, ([{ row }, { id }]) => [rowId(row), id]))
  return match.candidates.flatMap(({ person }) => (isOfRow(person) ? (rows.get(person.id) ?? []) : person.id))
}
