import type { SheetRow } from '../../lenses/sheetRows.ts'

/** The rows without those that lie inside a folded one. */
export function unfoldedRows(rows: readonly SheetRow[], folded: ReadonlySet<string>): readonly SheetRow[] {
  const hidden = new Set<string>()
  return rows.filter(({ element, parentId }) => {
    const isHidden = folded.has(parentId) || hidden.has(parentId)
    if (isHidden) hidden.add(element.id)
    return !isHidden
  })
}
