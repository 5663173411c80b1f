import { stripInline } from '../documents/inlineText.ts'
import { cellsOf, isDelimiterRow } from '../documents/tableRows.ts'
import { linesOf, withoutBlockMarker } from '../documents/textLines.ts'
import { fold, queryTokens } from '../lists/searchStems.ts'

const RADIUS = 70

const COMMENT = /<!--.*?-->/gs
const HEADING = /^\s*#{1,6}\s/
const RULE = /^[\s*_-]*$/

/** A piece of a Markdown text around the first word of a query; its opening where no word stands in it. */
export function snippet(prose: string, query: string, radius = RADIUS): string {
  const lines = linesOf(prose.replaceAll(COMMENT, ' '))
    .filter(({ isFenced }) => !isFenced)
    .map(({ text }) => text)
  const tokens = queryTokens(query)
  // Headings frame the text and often come from a template, so they are quoted only where nothing else will do.
  const text = plainWords(lines.filter((line) => !HEADING.test(line)))
  const whole = plainWords(lines)
  return around(text, tokens, radius) ?? around(whole, tokens, radius) ?? cut(text || whole, 0, 2 * radius)
}

function plainWords(lines: readonly string[]): string {
  return lines
    .filter((line) => !RULE.test(line) && !isDelimiterRow(line))
    .map((line) => {
      const parts = line.trim().startsWith('|') ? cellsOf(line) : [withoutBlockMarker(line)]
      return parts.map(stripInline).filter(Boolean).join(' · ')
    })
    .filter(Boolean)
    .join(' ')
}

function around(text: string, tokens: readonly string[], radius: number): string | undefined {
  const folded = fold(text)
  const at = tokens.map((token) => folded.indexOf(token)).find((place) => place >= 0)
  if (at === undefined) return undefined
  const written = writtenAt(text, at)
  return cut(text, written - radius, written + radius)
}

/** The place in a text itself of one in its folded form, in which each "ß" takes two letters. */
function writtenAt(text: string, folded: number): number {
  let at = folded
  for (const { index } of text.matchAll(/ß/giu)) {
    if (index >= at) break
    at -= 1
  }
  return at
}

function cut(text: string, from: number, until: number): string {
  const piece = text.slice(Math.max(from, 0), until).trim()
  return `${from > 0 ? '…' : ''}${piece}${until < text.length ? '…' : ''}`
}
