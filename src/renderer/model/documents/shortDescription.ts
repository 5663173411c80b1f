/** What the first cell of a documentation's leading table calls its short description, in every language. */
const LABELS = ['short description', 'korte omschrijving', 'koarte beskriuwing', 'kurzbeschreibung']
const DESCRIPTIONS_REMEMBERED = 2000

const HEADING = /^\s*#{1,6}\s/
const RULE = /^\s*(-{3,}|\*{3,}|_{3,})\s*$/
const TABLE_LINE = /^\s*\|/
const DELIMITER_ROW = /^\s*\|?(\s*:?-+:?\s*\|)*\s*:?-+:?\s*\|?\s*$/
const FENCE = /^\s*(```|~~~)/
const BLOCK_MARK = /^(>\s?|[-*+]\s+(\[[ xX]\]\s+)?|\d+[.)]\s+)/

/** The one line that cards show of a description: the row of its leading table, or its first paragraph. */
export const shortDescription = readOnce((text) => {
  const { rows, rest } = leadingTable(text)
  const row = rows.find(isShortDescription)
  return row ? stripInline(row[1] ?? '') : firstParagraph(rest)
}, '')

/** Whether a description says more than that line. */
export const hasDocumentation = readOnce((text) => {
  const { rows, rest } = leadingTable(text)
  return (
    rows.some((row) => row[1] && !isShortDescription(row)) ||
    rest.some((line) => HEADING.test(line)) ||
    rest
      .join('\n')
      .split(/\n\s*\n/)
      .filter((block) => block.trim()).length > 1
  )
}, false)

/** Every card reads its description on every draw, so the answers are kept for the texts read last. */
function readOnce<T>(read: (text: string) => T, ofNothing: T): (text: string | undefined) => T {
  const known = new Map<string, T>()
  return (text) => {
    if (!text) return ofNothing
    const answer = known.has(text) ? known.get(text)! : read(text)
    known.delete(text)
    known.set(text, answer)
    if (known.size > DESCRIPTIONS_REMEMBERED) known.delete(known.keys().next().value!)
    return answer
  }
}

function leadingTable(text: string): { rows: string[][]; rest: string[] } {
  const lines = text.split(/\r?\n/)
  const start = lines.findIndex((line) => line.trim() !== '')
  const length = lines.slice(start).findIndex((line) => !TABLE_LINE.test(line))
  const end = start < 0 ? 0 : length < 0 ? lines.length : start + length
  const rows = lines.slice(Math.max(start, 0), end).filter((line) => !DELIMITER_ROW.test(line))
  return { rows: rows.map(cellsOf), rest: lines.slice(end) }
}

function cellsOf(line: string): string[] {
  const inner = line
    .trim()
    .replace(/^\|/, '')
    .replace(/(?<!\\)\|$/, '')
  return inner.split(/(?<!\\)\|/).map((cell) => cell.replaceAll('\\|', '|').trim())
}

function isShortDescription(row: readonly string[]): boolean {
  const label = stripInline(row[0] ?? '').toLowerCase()
  return row.length > 1 && LABELS.includes(label.replace(/:$/, ''))
}

function firstParagraph(lines: readonly string[]): string {
  const found: string[] = []
  let isFenced = false
  for (const line of lines) {
    if (FENCE.test(line)) isFenced = !isFenced
    else if (isFenced) continue
    else if (line.trim() && ![HEADING, RULE, TABLE_LINE].some((other) => other.test(line))) {
      found.push(line.trim().replace(BLOCK_MARK, ''))
    } else if (found.length > 0) break
  }
  return stripInline(found.join(' '))
}

function stripInline(text: string): string {
  return text
    .replaceAll(/\[\[([^\]]+)\]\]/g, '$1')
    .replaceAll(/!\[([^\]]*)\]\([^)]*\)/g, '$1')
    .replaceAll(/\[([^\]]+)\]\([^)]*\)/g, '$1')
    .replaceAll(/`([^`]*)`/g, '$1')
    .replaceAll(/\*\*(.+?)\*\*|(?<![\p{L}\p{N}])__(.+?)__(?![\p{L}\p{N}])/gu, '$1$2')
    .replaceAll(/\*(.+?)\*|(?<![\p{L}\p{N}])_(.+?)_(?![\p{L}\p{N}])/gu, '$1$2')
    .replaceAll(/~~(.+?)~~/g, '$1')
    .replaceAll(/\s+/g, ' ')
    .trim()
}
