import type { Element } from '../kinds/element.ts'
import { outsideCode } from './outsideCode.ts'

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
