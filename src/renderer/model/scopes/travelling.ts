import type { Element } from '../kinds/element.ts'

/** An element as it is carried to another scope: without what that scope does not have. */
export function travelling(element: Element, there: readonly Partial<Element>[]): Element {
  const { ref: _, parentId, order, lane, description, ...definition } = element
  const isThere = (id: string | undefined) => id !== undefined && there.some((each) => each.id === id)
  const said = description || there.find(({ id }) => id === element.id)?.description
  return {
    ...definition,
    ...(parentId !== undefined && isThere(parentId) && { parentId }),
    ...(order !== undefined && (parentId === undefined || isThere(parentId)) && { order }),
    ...(lane !== undefined && isThere(lane) && { lane }),
    ...(said && { description: said }),
  }
}
