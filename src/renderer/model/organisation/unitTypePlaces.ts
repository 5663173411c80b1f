import type { UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { isUnit } from './units.ts'

/** Whether a unit of the type may sit in a unit of the other; without one, at the top. */
export function mayHaveParent({ top, within }: UnitType, parentTypeId?: string): boolean {
  return parentTypeId === undefined ? top === true : within.includes(parentTypeId)
}

/** The type of the unit in which another sits; nothing where it sits at the top, or in what is no unit. */
export function parentTypeOf(
  units: readonly Pick<UnitElement, 'id' | 'kind' | 'unitTypeId'>[],
  { parentId = '' }: { readonly parentId?: string | undefined },
): string | undefined {
  const parent = recordsById(units).get(parentId)
  return parent && isUnit(parent) ? parent.unitTypeId : undefined
}
