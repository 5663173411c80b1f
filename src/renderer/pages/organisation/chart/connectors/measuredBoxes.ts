import type { Rect } from '#renderer/geometry/rectangles.ts'

/** Answers where an element lies on the stage, whatever the zoom; nothing for one that is not shown. */
export function measurer(stage: HTMLElement): (element: Element) => Rect | undefined {
  const origin = stage.getBoundingClientRect()
  const zoom = origin.width / stage.offsetWidth || 1
  const rectOf = (element: Element): Rect | undefined => {
    const { left, top, width, height } = element.getBoundingClientRect()
    if (width === 0 && height === 0) return undefined
    return {
      x: (left - origin.left) / zoom,
      y: (top - origin.top) / zoom,
      width: width / zoom,
      height: height / zoom,
    }
  }
  // Many lines end at one box.
  const known = new Map<Element, Rect | undefined>()
  return (element) => {
    if (!known.has(element)) known.set(element, rectOf(element))
    return known.get(element)
  }
}

/** The boxes of a drawn tree by what they stand for. Ids come from files and colleagues, so none is put into a selector. */
export function boxesOn(stage: HTMLElement): ReadonlyMap<string, HTMLElement> {
  const boxes = stage.querySelectorAll<HTMLElement>('.chart__box')
  return new Map(Array.from(boxes, (box) => [box.dataset['elementId'] ?? '', box]))
}
