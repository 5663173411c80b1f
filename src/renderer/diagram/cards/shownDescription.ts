import type { CardData } from '../items/boardItems.ts'

/** The owner's words about an element that another scope defines, else its own. */
export function shownDescription({ element, note }: CardData): string | undefined {
  return note?.description ?? element.description
}
