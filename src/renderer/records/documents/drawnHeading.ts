import { type Heading, headingId } from '#renderer/model/documents/headings.ts'

/** A heading of a text where that is drawn. Of several with the same words it is the one in the same place among them. */
export function drawnHeading(
  drawing: Element,
  headings: readonly Pick<Heading, 'id'>[],
  index: number,
): Element | undefined {
  const wanted = headings[index]?.id
  const earlier = headings.slice(0, index).filter(({ id }) => id === wanted).length
  return [...drawing.querySelectorAll('h1, h2, h3, h4, h5, h6, [role="heading"]')].filter(
    ({ textContent }) => headingId(textContent) === wanted,
  )[earlier]
}
