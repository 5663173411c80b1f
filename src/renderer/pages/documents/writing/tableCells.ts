import { isDelimiterRow } from '#renderer/model/documents/tableRows.ts'

import { lineAt, replaceSelection, type Stretch, type TextState } from './textState.ts'

export function isTableLine(line: string): boolean {
  const row = line.trim()
  return row.length > 1 && row.startsWith('|') && row.endsWith('|')
}

/** Whether a line of a table has nothing in any cell. */
export function isEmptyRow(line: string): boolean {
  return /^[\s|]*$/.test(line)
}

/** Leads Tab from cell to cell, and after the last one into a new row; nothing where there is no cell to go to. */
export function tableTab(state: TextState, back: boolean): TextState | undefined {
  const { text, start, end } = state
  const line = lineAt(text, start)
  const bars = barsOf(text, line)
  const cell = bars.filter((bar) => bar < start).length - 1
  const here = cellAt(text, bars, cell)
  if (!here || (start !== end && (start !== here.start || end !== here.end))) return undefined

  const beside = cellAt(text, bars, back ? cell - 1 : cell + 1)
  if (beside) return beside

  const row = rowBeside(text, line, back)
  if (row) {
    const others = barsOf(text, row)
    return cellAt(text, others, back ? others.length - 2 : 0)
  }
  if (back || isEmptyRow(text.slice(line.from, line.to))) return undefined
  return rowBelow(text, line, bars.length - 1)
}

/** Adds an empty row below a line, with the caret in its first cell. The head keeps its delimiter row beneath it. */
export function rowBelow(text: string, line: Stretch, cells: number): TextState {
  let above = line
  let next = lineBeside(text, line, false)
  while (next && isDelimiterRow(text.slice(next.from, next.to))) {
    above = next
    next = lineBeside(text, next, false)
  }
  const row = `\n|${'  |'.repeat(cells)}`
  return replaceSelection({ text, start: above.to, end: above.to }, row, '\n| '.length)
}

/** Where the bars stand that part the cells of a line; one after a backslash is a character of its cell. */
function barsOf(text: string, { from, to }: Stretch): number[] {
  return Array.from(text.slice(from, to).matchAll(/(?<!\\)\|/g), ({ index }) => from + index)
}

/** A cell as Tab enters it: with its words selected, or a caret where it has none. */
function cellAt(text: string, bars: readonly number[], cell: number): TextState | undefined {
  const [open, close] = [bars[cell], bars[cell + 1]]
  if (open === undefined || close === undefined) return undefined

  const content = text.slice(open + 1, close)
  const words = content.trim()
  if (words === '') {
    const caret = Math.min(open + 2, close)
    return { text, start: caret, end: caret }
  }
  const start = open + 1 + content.indexOf(words)
  return { text, start, end: start + words.length }
}

/** The next row of a table, or the one before, past the delimiter row. */
function rowBeside(text: string, line: Stretch, back: boolean): Stretch | undefined {
  let beside = lineBeside(text, line, back)
  while (beside && isDelimiterRow(text.slice(beside.from, beside.to))) beside = lineBeside(text, beside, back)
  return beside && isTableLine(text.slice(beside.from, beside.to)) ? beside : undefined
}

function lineBeside(text: string, { from, to }: Stretch, back: boolean): Stretch | undefined {
  if (back ? from === 0 : to === text.length) return undefined
  return lineAt(text, back ? from - 1 : to + 1)
}
