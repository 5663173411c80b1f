import { stripInline } from './inlineText.ts'
import { linesOf, withoutBlockMarker } from './textLines.ts'

/** A rule, or the line below the head of a table. */
const WORDLESS = /^[\s:|-]*$/

/** How many words a person reads in a Markdown text, its code left out. */
export function wordCount(text: string): number {
  return linesOf(text)
    .filter((line) => !line.isFenced && !WORDLESS.test(line.text))
    .flatMap((line) => stripInline(withoutBlockMarker(line.text).replaceAll('|', ' ')).split(/\s+/))
    .filter((piece) => /[\p{L}\p{N}]/u.test(piece)).length
}
