import type { OwnerAnswer } from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import type { StandInName } from '#renderer/model/elements/elementCommands.ts'
import { FIXED_ON_A_STANDIN, isStandIn, ownerDetailSaidOn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Place } from '#shared/places/place.ts'

import type { DescriptionOf } from './useOwnerDescriptions.ts'

export interface OwnerAsked {
  readonly index: Pick<TreeIndex, 'lookup' | 'unread'>
  /** What a scope is called. */
  readonly nameOfScope: (path: string) => string
  readonly descriptionOf: DescriptionOf
  /** Opens another scope at a place; absent where none can be opened. */
  readonly onOpenScope?: ((path: string, at?: Pick<Place, 'id' | 'page'>) => void) | undefined
  readonly onTakeOver?: ((definition: StandInName) => void) | undefined
  readonly onDefine?: ((id: string) => void) | undefined
}

/** Who owns an element of the open scope; nothing for one that the scope defines itself. */
export function ownerAnswer(
  element: Element | undefined,
  { index, nameOfScope, descriptionOf, onOpenScope, onTakeOver, onDefine }: OwnerAsked,
): OwnerAnswer | undefined {
  if (!element || !isStandIn(element)) return undefined
  const { id, name, ref } = element
  const entry = index.lookup(id)
  const master = entry?.master
  const opens = (at?: Pick<Place, 'id' | 'page'>) =>
    master === undefined || !onOpenScope ? undefined : () => onOpenScope(master, at)
  const definition = entry && master !== undefined ? { id, name: entry.name, ref: master } : undefined
  const isOld =
    definition &&
    (definition.name !== name || definition.ref !== ref || ownerDetailSaidOn(element).length > 0)
  // A scope that would not read may well define it.
  const isUnowned = entry && master === undefined && index.unread().length === 0
  return {
    label: nameOfScope(master ?? ref ?? ROOT_SCOPE),
    fields: FIXED_ON_A_STANDIN,
    description: entry && descriptionOf(entry),
    onOpen: opens(),
    onShow: opens({ page: 'element', id }),
    onTakeOver: isOld && onTakeOver ? () => onTakeOver(definition) : undefined,
    onDefine: isUnowned && onDefine ? () => onDefine(id) : undefined,
  }
}
