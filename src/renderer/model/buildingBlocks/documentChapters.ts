import { onOneLine } from '../documents/onOneLine.ts'
import { linesOf, openFence } from '../documents/textLines.ts'
import type { BlockCapability } from '../kinds/buildingBlock.ts'

const DEEPEST = 6

/** The heading under which a block's document describes a capability. */
export function requirementHeading({ text }: Pick<BlockCapability, 'text'>): string {
  return `### ${onOneLine(text.trim())}`
}

/** The text under a heading; nothing where the document has no such heading. */
export function chapterBody(document: string, heading: string): string | undefined {
  const lines = document.split('\n')
  const span = spanOf(document, heading)
  return (
    span &&
    lines
      .slice(span.at + 1, span.end)
      .join('\n')
      .trim()
  )
}

/**
 * Writes the text of a chapter; without any the chapter goes. A new one joins the first of the parts named that the
 * document has, or begins the first of them at its end.
 */
export function withChapterBody(
  document: string,
  heading: string,
  body: string,
  parts: readonly string[] = [],
): string {
  const title = heading.trim()
  const text = body.trim()
  const chapter = text === '' ? '' : `${title}\n\n${withinChapter(text, levelsOf(title)[0] ?? 0)}`
  const lines = document.split('\n')
  const written = ({ at, end }: Span) =>
    joined([lines.slice(0, at).join('\n'), chapter, lines.slice(end).join('\n')])

  const own = spanOf(document, title)
  if (own) return written(own)
  if (text === '') return document

  const [part] = parts.flatMap((each) => spanOf(document, each) ?? [])
  if (part) return written({ at: part.end, end: part.end })
  return joined([document, parts[0]?.trim() ?? '', chapter])
}

export function withChapterRenamed(document: string, from: string, to: string): string {
  const span = spanOf(document, from)
  if (!span || from.trim() === to.trim()) return document
  return document.split('\n').with(span.at, to.trim()).join('\n')
}

interface Span {
  /** The line of the heading. */
  readonly at: number
  /** The line after the last. */
  readonly end: number
}

/** A chapter ends before the next heading that is not deeper. */
function spanOf(document: string, heading: string): Span | undefined {
  const lines = document.split('\n')
  const levels = levelsOf(document)
  const at = lines.findIndex((line, index) => levels[index] && line.trim() === heading.trim())
  const level = levels[at]
  if (!level) return undefined
  const next = levels.findIndex((each, index) => index > at && each > 0 && each <= level)
  return { at, end: next < 0 ? lines.length : next }
}

/** The level of the heading in each line; 0 for any other line. */
function levelsOf(text: string): number[] {
  return linesOf(text).map(({ text: line, isFenced }) => {
    const [, marks = ''] = /^(#{1,6})\s+\S/.exec(line.trim()) ?? []
    return isFenced ? 0 : marks.length
  })
}

/** The text so that it ends with its chapter, and its headings lie inside it. */
function withinChapter(text: string, chapter: number): string {
  const levels = levelsOf(text)
  const highest = levels.reduce((least, level) => (level > 0 ? Math.min(least, level) : least), Infinity)
  const down = highest > chapter ? 0 : chapter + 1 - highest
  const lines = text.split('\n').map((line, at) => {
    const level = levels[at] ?? 0
    return level > 0 && down > 0
      ? line.replace('#'.repeat(level), '#'.repeat(Math.min(DEEPEST, level + down)))
      : line
  })

  const fence = openFence(lines)
  return [...lines, ...(fence ? [fence] : [])].join('\n')
}

function joined(parts: readonly string[]): string {
  const said = parts.map((part) => part.replace(/^[\r\n]+/, '').trimEnd()).filter((part) => part !== '')
  return said.length > 0 ? `${said.join('\n\n')}\n` : ''
}
