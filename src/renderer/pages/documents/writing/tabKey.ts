import { listLine } from './listLine.ts'
import { isTableLine, tableTab } from './tableCells.ts'
import { inFence, lineAt, rewriteLines, selectedLines, type TextState } from './textState.ts'

/** One level of a list. */
const INDENT = '  '
const OUTDENT = /^(?: {2}|\t)/

/**
 * Tab leads through a table, and indents the lines of a list or a fenced block; back with Shift.
 * On any other line it answers nothing, so that the keyboard finds its way out of the text.
 */
export function tabIn(state: TextState, back: boolean): TextState | undefined {
  const { text, start } = state
  const isFenced = inFence(text, start)
  const { from, to } = lineAt(text, start)
  const line = text.slice(from, to)
  if (!isFenced && isTableLine(line)) return tableTab(state, back)
  if (!isFenced && !listLine(line)) return undefined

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
