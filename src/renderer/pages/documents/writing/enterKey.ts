import { cellsOf } from '#renderer/model/documents/tableRows.ts'

import { type ListLine, listLine } from './listLine.ts'
import { isEmptyRow, isTableLine, rowBelow } from './tableCells.ts'
import { inFence, lineAt, replaceSelection, type TextState } from './textState.ts'

/** Enter in a list or a table: the next item or row, or the end of it where the last one is empty. */
export function continueOnEnter(state: TextState): TextState | undefined {
  const { text, start, end } = state
  if (start !== end || inFence(text, start)) return undefined

  const line = lineAt(text, start)
  const words = text.slice(line.from, line.to)
  const isAtEnd = start === line.to
  // Its line becomes the blank one that parts the list or the table from what follows.
  const ended = () => replaceSelection({ text, start: line.from, end: line.to }, line.from === 0 ? '' : '\n')

  if (isTableLine(words)) {
    if (isEmptyRow(words)) return ended()
    return isAtEnd ? rowBelow(text, line, cellsOf(words).length) : undefined
  }

  const item = listLine(words)
  if (!item) return undefined
  if (item.rest.trim() === '') return isAtEnd ? ended() : undefined

  const { indent, mark } = item
  if (start < line.from + indent.length + mark.length) return undefined
  return replaceSelection(state, `\n${indent}${nextMark(item)}`)
}

function nextMark({ kind, mark }: ListLine): string {
  if (kind === 'task') return mark.replace(/\[[xX]\]/, '[ ]')
  return kind === 'number' ? mark.replace(/\d+/, (count) => String(BigInt(count) + 1n)) : mark
}
