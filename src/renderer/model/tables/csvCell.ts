/** What a spreadsheet would run instead of showing it, also where it takes blanks before it away. */
const RUNS = /^(?:[\t\r]|\s*[=+\-@])/

/** One cell of a table of comma-separated values. Names come from colleagues, files and agents. */
export function csvCell(text: string): string {
  const shown = RUNS.test(text) ? `'${text}` : text
  return /[",\r\n]/.test(shown) ? `"${shown.replaceAll('"', '""')}"` : shown
}

/** Without it spreadsheets take a file for one of an old encoding, and break every umlaut. */
const BYTE_ORDER_MARK = '\uFEFF'

/** A whole file for spreadsheets. */
export function csvLines(rows: readonly (readonly string[])[]): string {
  return BYTE_ORDER_MARK + rows.map((cells) => `${cells.map(csvCell).join(',')}\n`).join('')
}
