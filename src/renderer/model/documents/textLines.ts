/** A line of a Markdown text. */
export interface TextLine {
  readonly text: string
  /** Where it begins in the whole text. */
  readonly at: number
  /** It stands in a fenced block, or opens or closes one. */
  readonly isFenced: boolean
}

export function linesOf(text: string): TextLine[] {
  let at = 0
  let open: string | undefined
  return text.split('\n').map((line) => {
    const before = open
    open = fenceAfter(line, before)
    const row = { text: line, at, isFenced: before !== undefined || open !== undefined }
    at += line.length + 1
    return row
  })
}

/** The marks of the fence that is still open at the end of these lines. */
export function openFence(lines: readonly string[]): string | undefined {
  return lines.reduce<string | undefined>((open, line) => fenceAfter(line, open), undefined)
}

/** A block ends at marks like those that it began with, alone on their line. Code within a line begins none. */
function fenceAfter(line: string, open: string | undefined): string | undefined {
  const [, marks = '', more = ''] = /^\s*(`{3,}|~{3,})([^]*)$/.exec(line) ?? []
  if (open !== undefined) return marks.startsWith(open) && more.trim() === '' ? undefined : open
  return marks === '' || (marks.startsWith('`') && more.includes('`')) ? undefined : marks
}

const BLOCK_MARKER = /^\s*(?:#{1,6}\s|>\s?|[-*+]\s+(?:\[[ xX]\]\s+)?|\d+[.)]\s+)/

/** A line without what makes it a heading, a quote or an item of a list. */
export function withoutBlockMarker(line: string): string {
  return line.replace(BLOCK_MARKER, '')
}
