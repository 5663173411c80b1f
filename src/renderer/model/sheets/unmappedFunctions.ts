import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import { flatten, rootsOfKind } from './functionTree.ts'

/** The top functions of which no part was handed to a scope below or taken up by one. */
export function unmappedFunctions(
  elements: readonly Element[],
  takenUp: { has(id: string): boolean } = new Set(),
): readonly Element[] {
  const functions = elements.filter(({ kind }) => kind === 'function')
  const isMapped = ({ id, scopes = [] }: Element) => scopes.length > 0 || takenUp.has(id)
  return rootsOfKind(functions, 'function').filter(
    (root) => !isStandIn(root) && !flatten(functions, root.id).some(({ element }) => isMapped(element)),
  )
}
