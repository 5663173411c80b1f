import { given } from '#shared/given.ts'
import { readOnce } from '#shared/readOnce.ts'

import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import type { IndexEntry } from './indexEntry.ts'
import type { TreeIndex } from './treeIndex.ts'

/** A copy with what the scope that defines the element says of it; any other element is the very same record. */
export function asDefined(index: Pick<TreeIndex, 'lookup'>, element: Element): Element {
  const entry = isStandIn(element) ? index.lookup(element.id) : undefined
  return entry?.master === undefined ? element : definedBy(entry)(element)
}

/** A scope as its boards draw it. */
export function copiesAsDefined<Scope extends { readonly elements: readonly Element[] }>(
  index: Pick<TreeIndex, 'lookup'>,
  scope: Scope,
): Scope {
  return { ...scope, elements: scope.elements.map((element) => asDefined(index, element)) }
}

/** The very same for as long as both records are, so that boards draw a card again only when it changes. */
const definedBy = readOnce((entry: IndexEntry) => {
  const { category, lifecycleDates, outside, platformArchetype, ratings, shared, technology, vendor } = entry
  const said = {
    lifecycle: entry.lifecycle ?? 'live',
    ...given({ category, lifecycleDates, outside, platformArchetype, ratings, shared, technology, vendor }),
  }
  return readOnce((element: Element): Element => ({ ...element, ...said }))
})
