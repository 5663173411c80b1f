import { remembering } from '../lists/remembering.ts'
import { stripInline } from './inlineText.ts'
import { cellsOf, isDelimiterRow } from './tableRows.ts'
import { linesOf, type TextLine, withoutBlockMarker } from './textLines.ts'

/** What the first cell of a documentation's leading table calls its short description, in every language. */
const SHORT_DESCRIPTION_LABELS = [
  'short description',
  'korte omschrijving',
  'koarte beskriuwing',
  'kurzbeschreibung',
]
const DESCRIPTIONS_REMEMBERED = 2000

const HEADING = /^\s*#{1,6}\s/
const RULE = /^\s*(-{3,}|\*{3,}|_{3,})\s*$/
const TABLE_LINE = /^\s*\|/

/** The one line that cards show of a description: the row of its leading table, or its first paragraph. */
export const shortDescription = readOnce((text) => {
  const { rows, rest } = leadingTable(text)
  const row = rows.find(isShortDescription)
  return row ? stripInline(row[1] ?? '') : firstParagraph(rest)
}, '')

/** Whether a description says more than that line. */
export const hasDocumentation = readOnce((text) => {
  const { rows, rest } = leadingTable(text)
  const isBlank = (line: TextLine | undefined) => !line?.text.trim()
  return (
    rows.some((row) => row[1] && !isShortDescription(row)) ||
    rest.some((line) => HEADING.test(line.text)) ||
    rest.filter((line, at) => !isBlank(line) && isBlank(rest[at - 1])).length > 1
  )
}, false)

/** Every card reads its description on every draw, so the answers are kept for the texts read last. */
function readOnce<T>(read: (text: string) => T, ofNothing: T): (text: string | undefined) => T {
  const known = remembering<string, T>(DESCRIPTIONS_REMEMBERED)
  return (text) => {
    if (!text) return ofNothing
    const remembered = known.get(text)
    if (remembered !== undefined) return remembered
    const answer = read(text)
    known.set(text, answer)
    return answer
  }
}

function leadingTable(text: string): { rows: string[][]; rest: TextLine[] } {
  const lines = linesOf(text)
  const start = lines.findIndex((line) => line.text.trim() !== '')
  const end = lines.findIndex((line, at) => at >= start && !TABLE_LINE.test(line.text))
  const table = lines.slice(Math.max(start, 0), end < 0 ? undefined : end)
  return {
    rows: table.filter((line) => !isDelimiterRow(line.text)).map((line) => cellsOf(line.text)),
    rest: end < 0 ? [] : lines.slice(end),
  }
}

function isShortDescription(row: readonly string[]): boolean {
  const label = stripInline(row[0] ?? '').toLowerCase()
  return row.length > 1 && SHORT_DESCRIPTION_LABELS.includes(label.replace(/:$/, '').trim())
}

function firstParagraph(lines: readonly TextLine[]): string {
  const found: string[] = []
  for (const { text, isFenced } of lines) {
    if (isFenced) continue
    if (text.trim() && ![HEADING, RULE, TABLE_LINE].some((other) => other.test(text))) {
      found.push(withoutBlockMarker(text).trim())
    } else if (found.length > 0) break
  }
  return stripInline(found.join(' '))
}
