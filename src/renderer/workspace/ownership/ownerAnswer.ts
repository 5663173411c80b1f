import type { OwnerAnswer } from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import { FIXED_ON_A_STANDIN, isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Place } from '#shared/places/place.ts'

export interface OwnerAsked {
  readonly index: Pick<TreeIndex, 'lookup'>
  /** What a scope is called. */
  readonly nameOfScope: (path: string) => string
  /** What the scopes that define them say of elements, by id. */
  readonly descriptions: ReadonlyMap<string, string>
  /** Opens another scope at a place; absent where none can be opened. */
  readonly onOpenScope?: ((path: string, at?: Pick<Place, 'id' | 'page'>) => void) | undefined
}

/** Who owns an element of the open scope; nothing for one that the scope defines itself. */
export function ownerAnswer(
  element: Element | undefined,
  { index, nameOfScope, descriptions, onOpenScope }: OwnerAsked,
): OwnerAnswer | undefined {
  if (!element || !isStandIn(element)) return undefined
  const { id, ref } = element
  const master = index.lookup(id)?.master
  const opens = (at?: Pick<Place, 'id' | 'page'>) =>
    master === undefined || !onOpenScope ? undefined : () => onOpenScope(master, at)
  return {
    label: nameOfScope(master ?? ref ?? ROOT_SCOPE),
    fields: FIXED_ON_A_STANDIN,
    description: descriptions.get(id),
    onOpen: opens(),
    onShow: opens({ page: 'element', id }),
  }
}
