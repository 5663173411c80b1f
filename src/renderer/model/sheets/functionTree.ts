import { readOnce } from '#shared/readOnce.ts'

import type { Element } from '../kinds/element.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'

export interface TreeRow {
  readonly element: Element
  /** 0 at the top. */
  readonly depth: number
}

/** Elements in the places that people gave them; those without one come last, as they stand in the model. */
export function inSiblingOrder(elements: readonly Element[]): readonly Element[] {
  return elements.toSorted((one, other) => placeOf(one) - placeOf(other))
}

const placeOf = ({ order = Number.MAX_SAFE_INTEGER }: Element) => order

const TOP = ''

const byParent = readOnce((elements: readonly Element[]) =>
  grouped(inSiblingOrder(elements), ({ parentId = TOP }) => [parentId]),
)

/** The elements right below one, or those at the top, in sibling order. Worked out once for each list. */
export function childrenInOrder(elements: readonly Element[], parentId = TOP): readonly Element[] {
  return byParent(elements).get(parentId) ?? []
}

export function rootsOfKind(elements: readonly Element[], kind: ElementKind): readonly Element[] {
  return childrenInOrder(elements).filter((element) => element.kind === kind)
}

/** Each element before those below it: from one on, or all that hang from the top. A loop is followed once. */
export function flatten(elements: readonly Element[], rootId?: string): readonly TreeRow[] {
  const roots = rootId === undefined ? childrenInOrder(elements) : [recordsById(elements).get(rootId)]
  const met = new Set<string>()
  const rows: TreeRow[] = []
  const left = roots.flatMap((element) => (element ? [{ element, depth: 0 }] : [])).toReversed()
  for (let next = left.pop(); next; next = left.pop()) {
    const { element, depth } = next
    if (met.has(element.id)) continue
    met.add(element.id)
    rows.push(next)
    const below = childrenInOrder(elements, element.id)
    left.push(...below.map((child) => ({ element: child, depth: depth + 1 })).toReversed())
  }
  return rows
}

export function descendantsOf(elements: readonly Element[], id: string): readonly Element[] {
  return flatten(elements, id)
    .slice(1)
    .map(({ element }) => element)
}
