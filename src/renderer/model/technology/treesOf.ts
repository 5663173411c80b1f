import type { Element } from '../kinds/element.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'

/**
 * The trees that elements form by their parents, in the order given. Of elements in a circle the first stands at the
 * top, or none of them would be in any tree.
 */
export function treesOf<Node>(
  elements: readonly Element[],
  parentOf: (element: Element) => string | undefined,
  nodeOf: (element: Element, children: readonly Node[]) => Node,
): Node[] {
  const byId = recordsById(elements)
  const order = new Map(elements.map(({ id }, at) => [id, at]))

  function above(element: Element): Element | undefined {
    const parent = byId.get(parentOf(element) ?? '')
    return parent && !startsItsCircle(element) ? parent : undefined
  }

  function startsItsCircle(element: Element): boolean {
    const passed = new Set([element])
    let next = byId.get(parentOf(element) ?? '')
    while (next && !passed.has(next)) {
      passed.add(next)
      next = byId.get(parentOf(next) ?? '')
    }
    return next === element && [...passed].every(({ id }) => order.get(id)! >= order.get(element.id)!)
  }

  const children = grouped(elements, (element) => {
    const parent = above(element)
    return parent ? [parent.id] : []
  })
  const treeAt = (element: Element): Node => nodeOf(element, (children.get(element.id) ?? []).map(treeAt))
  return elements.filter((element) => above(element) === undefined).map(treeAt)
}
