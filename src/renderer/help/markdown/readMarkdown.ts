/*
 * Reads a help text line by line into blocks and hands the words inside them to readInline. The
 * line at the cursor decides the kind of block, and take then collects the lines that belong to
 * it. The branches share the cursor, and each has to move it forward, or the loop would not end.
 */
import { type Inline, readInline } from './readInline.ts'

export type Block =
  | { readonly kind: 'p'; readonly inline: Inline }
  | { readonly kind: 'ul' | 'ol'; readonly items: readonly Inline[] }
  | { readonly kind: 'code'; readonly text: string }
  | {
      readonly kind: 'table'
      readonly head: readonly Inline[]
      readonly rows: readonly (readonly Inline[])[]
    }

/**
 * The group holds digits only for a numbered item, and listOf tells the two kinds of list apart by
 * it. White space must follow the marker, so a line starting with "**bold**" is no item.
 */
const MARKER = /^\s*(?:[-*]|(\d+)\.)\s+/
const TABLE = /^\s*\|/
const DELIMITERS = /^\s*\|[\s|:-]+\|\s*$/

/** The blocks of a help text: paragraphs, flat lists, code and tables. Whatever else is written shows as written. */
export function readMarkdown(source: string): Block[] {
  const lines = source.replace(/\r\n?/g, '\n').split('\n')
  const blocks: Block[] = []
  let at = 0
  /** The lines from here on, up to the first that does not belong. */
  const take = (belongs: (line: string) => boolean): string[] => {
    const from = at
    while (at < lines.length && belongs(lines[at] ?? '')) at++
    return lines.slice(from, at)
  }
  while (at < lines.length) {
    const line = lines[at] ?? ''
    const fence = /^`{3,}/.exec(line.trim())?.[0]
    if (line.trim() === '') at++
    else if (fence !== undefined) {
      // The opening fence is stepped over first, as it would itself count as the closing one and
      // leave the block empty.
      at++
      const text = take((next) => !next.trim().startsWith(fence)).join('\n')
      // Steps over the closing fence. Where none was found the cursor is already at the end, and
      // one step further does no harm.
      at++
      blocks.push({ kind: 'code', text })
    } else if (TABLE.test(line)) blocks.push(tableOf(take((next) => TABLE.test(next))))
    else if (MARKER.test(line)) blocks.push(listOf(take((next) => next.trim() !== '')))
    else {
      // The first line has just failed these same three tests, so at least one line is taken. A
      // test added here needs a branch of its own above.
      const text = take((next) => next.trim() !== '' && !MARKER.test(next) && !TABLE.test(next))
      const joined = text.map((next) => next.trim()).join(' ')
      blocks.push({ kind: 'p', inline: readInline(joined.replace(/^#+\s*/, '')) })
    }
  }
  return blocks
}

function tableOf(lines: readonly string[]): Block {
  // The first line that is not dashes becomes the head; with no such line the head is empty.
  const [head = [], ...rows] = lines.filter((line) => !DELIMITERS.test(line)).map(cellsOf)
  return { kind: 'table', head, rows }
}

function cellsOf(line: string): Inline[] {
  // The outer bars go before the split, or "| 1 |" would give three cells instead of one.
  const inside = line.trim().replace(/^\|/, '').replace(/\|$/, '')
  return inside.split('|').map((cell) => readInline(cell.trim()))
}

function listOf(lines: readonly string[]): Block {
  const items: string[] = []
  for (const line of lines) {
    if (MARKER.test(line)) items.push(line.replace(MARKER, ''))
    else items.push(`${items.pop() ?? ''} ${line.trim()}`)
  }
  const isNumbered = MARKER.exec(lines[0] ?? '')?.[1] !== undefined
  // Because map also passes an index, a second parameter added to readInline would receive it
  // here.
  return { kind: isNumbered ? 'ol' : 'ul', items: items.map(readInline) }
}
