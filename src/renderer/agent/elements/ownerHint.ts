import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { fold } from '#renderer/model/lists/searchStems.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'

import type { WriteView } from '../session/toolView.ts'

/** An application has one owner: a unit, or whoever is named in its place. */
export function ownerHint(
  { kind, partyId }: Element,
  { owner, partyId: given }: Patch<Element>,
  { model, tree }: Pick<WriteView, 'model' | 'tree'>,
): { readonly hint?: string } {
  if (kind !== 'application' || !owner || given) return {}
  const units = [
    ...[...model.elements.values()].filter(isUnit),
    ...tree
      .index()
      .units()
      .map(({ unit }) => unit),
  ]
  const meant = typeof owner === 'string' && units.find(({ name }) => fold(name) === fold(owner.trim()))
  if (meant) return { hint: `${meant.name} is a unit: it owns the application once partyId is ${meant.id}` }
  const left = units.find(({ id }) => id === partyId)
  return left ? { hint: `the unit ${left.name} no longer owns it: an application has one owner` } : {}
}
