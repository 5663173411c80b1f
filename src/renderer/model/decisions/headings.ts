import { stripInline } from './inlineText.ts'

export interface Heading {
  readonly level: number
  /** Its words, without marks. */
  readonly text: string
  /** Where its line begins in the text. */
  readonly at: number
}

const FENCE = /^\s*(?:```|~~~)/
const HEADING = /^\s*(#{1,6})\s+(\S.*)$/

/** The headings of a Markdown text; what looks like one in a fenced block is none. */
export function headingsAt(text: string): Heading[] {
  const headings: Heading[] = []
  let isFenced = false
  let at = 0
  for (const line of text.split('\n')) {
    if (FENCE.test(line)) isFenced = !isFenced
    const [, marks = '', title = ''] = (!isFenced && HEADING.exec(line)) || []
    if (marks)
      headings.push({ level: marks.length, text: stripInline(title.trimEnd().replace(/\s#+$/, '')), at })
    at += line.length + 1
  }
  return headings
}
