import type { Heading } from '#renderer/model/documents/headings.ts'

/** A heading of a text where that is drawn. Of several with the same words it is the one in the same place among them. */
export function drawnHeading(
  drawing: Element,
  headings: readonly Pick<Heading, 'text'>[],
  index: number,
): Element | undefined {
  const words = headings[index]?.text
  const earlier = headings.slice(0, index).filter(({ text }) => text === words).length
  return [...drawing.querySelectorAll('h1, h2, h3, h4, h5, h6, [role="heading"]')].filter(
    ({ textContent }) => textContent.trim() === words,
  )[earlier]
}
