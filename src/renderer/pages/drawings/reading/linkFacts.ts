import type { DrawnShape } from '#renderer/model/drawings/drawingLinks.ts'
import type { DrawingLink } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'

/** How a shape that stands for an element agrees with it now. */
export interface LinkFact {
  readonly link: DrawingLink
  /** An element that is gone is named as its shape was. */
  readonly name: string
  /** The element is gone, or the shape says something else than its name. */
  readonly state: 'inStep' | 'missing' | 'stale'
  /** What the shape says. */
  readonly says: string
}

export function linkFacts(
  links: readonly DrawingLink[],
  shapes: readonly DrawnShape[],
  elements: ReadonlyMap<string, Pick<Element, 'name'>>,
): LinkFact[] {
  const labels = new Map(shapes.map(({ shapeId, label }) => [shapeId, label]))
  return links.map((link) => {
    const says = labels.get(link.shapeId) ?? ''
    const element = elements.get(link.elementId)
    if (!element) return { link, says, name: says || link.elementId, state: 'missing' }
    return { link, says, name: element.name, state: says && says !== element.name ? 'stale' : 'inStep' }
  })
}
