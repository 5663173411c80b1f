import type { Element } from '../kinds/element.ts'

/** An element as it is carried to another scope: without what that scope does not have. */
export function travelling(element: Element, there: readonly Partial<Element>[]): Element {
  const { ref: _ref, parentId: _parent, order: _order, lane: _lane, description, ...definition } = element
  const said = description || there.find(({ id }) => id === element.id)?.description
  return { ...definition, ...placeAmong(there, element), ...(said && { description: said }) }
}

/** As much of an element's place as these elements have too. */
export function placeAmong(
  there: readonly Partial<Element>[],
  { parentId, order, lane }: Partial<Element>,
): Partial<Element> {
  const isThere = (id: string | undefined) => id !== undefined && there.some((each) => each.id === id)
  return {
    ...(parentId !== undefined && isThere(parentId) && { parentId }),
    ...(order !== undefined && (parentId === undefined || isThere(parentId)) && { order }),
    ...(lane !== undefined && isThere(lane) && { lane }),
  }
}
