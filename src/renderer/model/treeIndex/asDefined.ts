import { given } from '#shared/given.ts'

import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import type { TreeIndex } from './treeIndex.ts'

/** A copy with what the scope that defines the element says of it; any other element is the very same record. */
export function asDefined(index: Pick<TreeIndex, 'lookup'>, element: Element): Element {
  const entry = isStandIn(element) ? index.lookup(element.id) : undefined
  if (entry?.master === undefined) return element
  const { category, lifecycleDates, outside, platformArchetype, ratings, shared, technology, vendor } = entry
  return {
    ...element,
    lifecycle: entry.lifecycle ?? 'live',
    ...given({ category, lifecycleDates, outside, platformArchetype, ratings, shared, technology, vendor }),
  }
}

/** A scope as its boards draw it. */
export function copiesAsDefined<Scope extends { readonly elements: readonly Element[] }>(
  index: Pick<TreeIndex, 'lookup'>,
  scope: Scope,
): Scope {
  return { ...scope, elements: scope.elements.map((element) => asDefined(index, element)) }
}
