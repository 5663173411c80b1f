import { listLine } from './listLine.ts'
import { isTableLine, tableTab } from './tableCells.ts'
import { inFence, lineAt, rewriteLines, selectedLines, type TextState } from './textState.ts'

/** One level of a list. */
const INDENT = '  '
const OUTDENT = /^(?: {2}|\t)/

/**
 * Tab leads through a table, and indents the lines of a list or a fenced block; back with Shift.
 * On any other line, and where an item can go no deeper, it answers nothing, so that the keyboard finds its way out of
 * the text.
 */
export function tabIn(state: TextState, back: boolean): TextState | undefined {
  const { text, start } = state
  const isFenced = inFence(text, start)
  const { from, to } = lineAt(text, start)
  const line = text.slice(from, to)
  if (!isFenced && isTableLine(line)) return tableTab(state, back)
  if (!isFenced) {
    const item = listLine(line)
    if (!item || (!back && item.indent.length >= deepestIndent(text.slice(0, from)))) return undefined
  }

  const lines = selectedLines(state)
  if (
    back &&
    !text
      .slice(lines.from, lines.to)
      .split('\n')
      .some((each) => OUTDENT.test(each))
  ) {
    return isFenced ? state : undefined
  }
  return rewriteLines(state, lines, (selected) =>
    selected.map((each) => {
      if (back) return each.replace(OUTDENT, '')
      return each.trim() === '' ? each : INDENT + each
    }),
  )
}

/** Where the words of the item before it begin: further in, an item would no longer lie under that one. */
function deepestIndent(before: string): number {
  const above = before
    .split('\n')
    .map(listLine)
    .findLast((item) => item !== undefined)
  return Math.max(INDENT.length, above ? above.indent.length + above.mark.indexOf(' ') + 1 : 0)
}
