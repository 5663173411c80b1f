import type { Element } from '../kinds/element.ts'
import { linesOf } from './textLines.ts'

/** How the address of a link names an element; its id follows, percent-encoded. */
export const ELEMENT_LINK_SCHEME = 'element:'

const MENTION = /\[\[([^[\]\n]+)\]\]/g

/** Turns each [[Name]] of an element into a link to it. Of two with one name the first is meant. */
export function linkElementRefs(text: string, elements: readonly Pick<Element, 'id' | 'name'>[]): string {
  if (!text.includes('[[')) return text

  const ids = new Map(elements.toReversed().map(({ id, name }) => [mentionKey(name), id]))
  return outsideCode(text, (words) =>
    words.replaceAll(MENTION, (written, name: string) => {
      const id = mentionKey(name) === '' ? undefined : ids.get(mentionKey(name))
      return id === undefined ? written : `[${name.trim()}](${ELEMENT_LINK_SCHEME}${addressOf(id)})`
    }),
  )
}

/** What a name in double brackets is looked up by. */
export function mentionKey(name: string): string {
  return name.trim().toLowerCase()
}

/** Brackets are allowed in an address, but would end the link that holds it. */
export function addressOf(id: string): string {
  return encodeURIComponent(id).replaceAll('(', '%28').replaceAll(')', '%29')
}

type Change = (words: string) => string

/** Changes a text, but not its code: in Mermaid, for one, double brackets draw a shape. */
function outsideCode(text: string, change: Change): string {
  const written: string[] = []
  let paragraph: string[] = []
  const endParagraph = () => {
    if (paragraph.length > 0) written.push(outsideBackticks(paragraph.join('\n'), change))
    paragraph = []
  }
  for (const line of linesOf(text)) {
    if (!line.isFenced && line.text.trim() !== '') {
      paragraph.push(line.text)
      continue
    }
    endParagraph()
    written.push(line.text)
  }
  endParagraph()
  return written.join('\n')
}

/** Code ends at as many backticks as it began with; those that nothing answers are plain text. */
function outsideBackticks(paragraph: string, change: Change): string {
  const parts = paragraph.split(/(`+)/)
  const lastPlaces = new Map(parts.map((part, at) => [part, at]))
  let changed = ''
  let words = ''
  for (let at = 0; at < parts.length; at += 1) {
    const part = parts[at] ?? ''
    const isAnswered = at % 2 === 1 && (lastPlaces.get(part) ?? 0) > at
    if (!isAnswered) {
      words += part
      continue
    }
    const end = parts.indexOf(part, at + 1)
    changed += change(words) + parts.slice(at, end + 1).join('')
    words = ''
    at = end
  }
  return changed + change(words)
}
