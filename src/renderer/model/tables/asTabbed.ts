/** What a spreadsheet would run, also where it takes quotes or blanks before it away. */
const RUNS = /^(?:[\t\r]|[\s"]*[=+\-@])/

/** A table as a spreadsheet takes it from the clipboard. Names and notes come from colleagues, files and agents. */
export function asTabbed(rows: readonly (readonly string[])[]): string {
  return rows.map((cells) => `${cells.map(tabbedCell).join('\t')}\n`).join('')
}

function tabbedCell(text: string): string {
  return `${RUNS.test(text) ? "'" : ''}${text.replaceAll(/[\t\r\n]+/g, ' ')}`
}
