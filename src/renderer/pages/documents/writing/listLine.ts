export type LineMark = 'task' | 'bullet' | 'number' | 'quote'

export interface ListLine {
  readonly indent: string
  readonly kind: LineMark
  /** As it stands in the text, with the blank after it. */
  readonly mark: string
  readonly rest: string
}

/** A task is a bullet too, so it comes first. */
const MARKS: readonly (readonly [LineMark, RegExp])[] = [
  ['task', /^[-*+] \[[ xX]\] /],
  ['bullet', /^[-*+] /],
  ['number', /^\d+[.)] /],
  ['quote', /^> ?/],
]

/** The parts of a line of a list or a quote; nothing for any other line. */
export function listLine(line: string): ListLine | undefined {
  const indent = indentOf(line)
  const words = line.slice(indent.length)
  for (const [kind, pattern] of MARKS) {
    const mark = pattern.exec(words)?.[0]
    if (mark !== undefined) return { indent, kind, mark, rest: words.slice(mark.length) }
  }
  return undefined
}

export function indentOf(line: string): string {
  return line.slice(0, line.length - line.trimStart().length)
}
