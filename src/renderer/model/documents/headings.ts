import { stripInline } from './inlineText.ts'
import { linesOf } from './textLines.ts'

export interface Heading {
  /** From 1 to 6. */
  readonly level: number
  readonly text: string
  /** Where its line begins in the whole text. */
  readonly at: number
  /** Its anchor. */
  readonly id: string
}

/** The headings of a Markdown text, in its order. */
export function headingsAt(text = ''): Heading[] {
  return linesOf(text).flatMap(({ text: line, at, isFenced }) => {
    const [opening = '', marks = ''] = /^\s*(#{1,6})\s+/.exec(line) ?? []
    const title = withoutClosingMarks(line.slice(opening.length).trimEnd())
    if (isFenced || marks === '' || title === '') return []

    const words = stripInline(title)
    return [{ level: marks.length, text: words, at, id: headingId(words) }]
  })
}

/** A heading may end as it began, after a blank: the sign in “C#” is part of the name. */
function withoutClosingMarks(title: string): string {
  let end = title.length
  while (title[end - 1] === '#') end -= 1
  const rest = title.slice(0, end)
  return rest === rest.trimEnd() && rest !== '' ? title : rest.trimEnd()
}

/** The anchor of a heading: its letters and digits, of any script, joined by hyphens. */
export function headingId(text: string): string {
  return stripInline(text)
    .toLowerCase()
    .replaceAll(/[^\p{L}\p{N}\s-]/gu, '')
    .trim()
    .replaceAll(/\s+/g, '-')
}
