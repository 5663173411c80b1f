import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import { SCOPE_TRAIL_SEPARATOR } from '#renderer/model/scopes/scopeTrail.ts'
import { childrenInOrder } from '#renderer/model/sheets/functionTree.ts'

/** What an element is on a sheet, as a text key. */
export function kindWord({ id, kind, parentId }: Element, elements: readonly Element[]): string {
  if (kind === 'actor') return 'sheet.bandActor'
  const parent = parentId === undefined ? undefined : recordsById(elements).get(parentId)
  if (kind === 'step') {
    if (parentId === undefined) return 'sheet.bandJourney'
    return parent?.parentId === undefined ? 'sheet.bandPhase' : 'sheet.bandStep'
  }
  if (parentId === undefined) return 'sheet.bandArea'
  return childrenInOrder(elements, id).length > 0 ? 'sheet.bandGrouping' : 'sheet.bandCapability'
}

/** The names of all that an element lies in, from the top. */
export function pathOf({ id }: Element, elements: readonly Element[]): string {
  const held = recordsById(elements)
  return unitsAbove(elements, id)
    .toReversed()
    .map((above) => held.get(above)?.name)
    .join(SCOPE_TRAIL_SEPARATOR)
}
