import type { Command } from '../commands/command.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { inOwnOrder, renumbered } from './ownOrder.ts'
import { isUnit } from './units.ts'

/** Where a unit stands among those of its type beside it. */
export interface SiblingOrder {
  readonly unit: UnitElement
  /** All of them, also those that a chart does not show. */
  readonly siblings: readonly UnitElement[]
  readonly shown: readonly UnitElement[]
  /** Its place among those shown, from 0. */
  readonly at: number
}

/** For an organisation that is laid on the day; nothing for a unit that is shown with no sibling. */
export function siblingOrder(
  { units }: Pick<Organisation, 'units'>,
  unitId: string,
  isShown: (id: string) => boolean,
): SiblingOrder | undefined {
  const unit = recordsById(units).get(unitId)
  if (!unit) return undefined
  const isSibling = (other: UnitElement) =>
    isUnit(other) && other.parentId === unit.parentId && other.unitTypeId === unit.unitTypeId
  const siblings = inOwnOrder(units.filter(isSibling))
  const shown = siblings.filter(({ id }) => isShown(id))
  const at = shown.indexOf(unit)
  return at < 0 || shown.length < 2 ? undefined : { unit, siblings, shown, at }
}

/** The new places when the unit changes sides with the next one shown. */
export function movedAmongSiblings({ unit, siblings, shown, at }: SiblingOrder, by: -1 | 1) {
  const passed = shown[at + by]
  return passed ? renumbered(siblings, siblings.indexOf(unit), siblings.indexOf(passed)) : []
}

/** The commands for each scope; nothing where it is unknown which one keeps a unit. */
export function orderSteps(
  rows: readonly { readonly id: string; readonly order: number }[],
  scopeOf: (id: string) => string | undefined,
): ReadonlyMap<string, readonly Command[]> | undefined {
  const steps = new Map<string, Command[]>()
  for (const { id, order } of rows) {
    const scope = scopeOf(id)
    if (scope === undefined) return undefined
    steps.set(scope, [...(steps.get(scope) ?? []), { type: 'element.update', id, patch: { order } }])
  }
  return steps
}
