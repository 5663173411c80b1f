export interface WrittenTable {
  readonly header: string
  readonly rows: readonly string[]
}

/** The Markdown tables among these lines. */
export function tablesIn(lines: readonly string[]): readonly WrittenTable[] {
  const tables: WrittenTable[] = []
  let at = 0
  while (at < lines.length) {
    const header = lines[at]!
    at += 1
    if (!header.includes('|') || !isRule(lines[at] ?? '')) continue

    const rows: string[] = []
    for (at += 1; lines[at]?.includes('|'); at += 1) rows.push(lines[at]!)
    tables.push({ header, rows })
  }
  return tables
}

export function cells(row: string): readonly string[] {
  const inside = row.trim().replace(/^\|/, '').replace(/\|$/, '')
  return inside.split('|').map((cell) => cell.trim())
}

/** Whether a row only parts a table's head from its rows. */
function isRule(row: string): boolean {
  return cells(row).every((cell) => /^:?-+:?$/.test(cell))
}
