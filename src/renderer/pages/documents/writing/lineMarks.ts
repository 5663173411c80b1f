import { indentOf, type LineMark, listLine } from './listLine.ts'
import { lineAt, rewriteLines, selectedLines, type TextState } from './textState.ts'

/** Makes the selected lines items of a list, tasks or a quote; where all of them are, plain lines again. */
export function toggleLineMark(state: TextState, kind: LineMark): TextState {
  return rewriteLines(state, selectedLines(state), (lines) => {
    const filled = lines.filter((line) => line.trim() !== '')
    const isOn = filled.length > 0 && filled.every((line) => listLine(line)?.kind === kind)
    if (isOn) return lines.map((line) => withMark(line, ''))

    let count = 0
    return lines.map((line) => {
      if (lines.length > 1 && line.trim() === '') return line
      count += 1
      return withMark(line, markOf(kind, count))
    })
  })
}

/** A line with this mark in the place of the one that it had, if any. */
function withMark(line: string, mark: string): string {
  const indent = indentOf(line)
  return indent + mark + (listLine(line)?.rest ?? line.slice(indent.length))
}

function markOf(kind: LineMark, count: number): string {
  return { bullet: '- ', number: `${count}. `, task: '- [ ] ', quote: '> ' }[kind]
}

/** Leads a line from plain text to a section's heading, to one below it, and back to plain text. */
export function cycleHeading(state: TextState): TextState {
  return rewriteLines(state, lineAt(state.text, state.start), ([line = '']) => {
    const [marks = ''] = /^#{1,6} /.exec(line) ?? []
    const level = marks.trimEnd().length
    const next = level < 2 ? '## ' : level === 2 ? '### ' : ''
    return [next + line.slice(marks.length)]
  })
}
