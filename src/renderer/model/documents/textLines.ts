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
  let isOpen = false
  return text.split('\n').map((line) => {
    const isFence = isFenceLine(line)
    if (isFence) isOpen = !isOpen
    const row = { text: line, at, isFenced: isFence || isOpen }
    at += line.length + 1
    return row
  })
}

/** Whether a line opens or closes a fenced block. */
export function isFenceLine(line: string): boolean {
  return /^\s*(?:```|~~~)/.test(line)
}

const BLOCK_MARKER = /^\s*(?:#{1,6}\s|>\s?|[-*+]\s+(?:\[[ xX]\]\s+)?|\d+[.)]\s+)/

/** A line without what makes it a heading, a quote or an item of a list. */
export function withoutBlockMarker(line: string): string {
  return line.replace(BLOCK_MARKER, '')
}
