import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import { organisationOn } from '#renderer/model/organisation/organisationOn.ts'
import { typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { movesInForce, type OrganisationMove } from '#renderer/model/organisation/unitMoves.ts'
import { loopsAt } from '#renderer/model/organisation/units.ts'
import { mayHaveParent, parentTypeOf } from '#renderer/model/organisation/unitTypePlaces.ts'

type Moved = Omit<Organisation, 'moves'> & { readonly moves?: readonly OrganisationMove[] }

export type UnitMoveRefusal =
  | { readonly reason: 'itself' }
  /** With the first day on which the unit would stand inside itself. */
  | { readonly reason: 'loop'; readonly day: string }
  /** A plan has moved the unit already, and its record says nothing of where it stands. */
  | { readonly reason: 'planned'; readonly move: OrganisationMove }

/** Why a unit cannot be moved into another, or to the top, on a day. */
export function unitMoveRefusal(
  organisation: Moved,
  unitId: string,
  parentId: string | undefined,
  day: string,
): UnitMoveRefusal | undefined {
  if (parentId === unitId) return { reason: 'itself' }
  const { moves = [] } = organisation
  const move = movesInForce(moves, day).get(unitId) as OrganisationMove | undefined
  if (move) return { reason: 'planned', move }

  const units = organisation.units.map((unit) => (unit.id === unitId ? under(unit, parentId) : unit))
  const laid = { units, moves }
  const later = moves.map(({ on }) => on).filter((on) => on > day)
  const looping = [day, ...new Set(later.toSorted())].find((each) =>
    loopsAt(organisationOn(laid, each).units, unitId),
  )
  return looping === undefined ? undefined : { reason: 'loop', day: looping }
}

function under({ parentId: _before, ...unit }: UnitElement, parentId: string | undefined): UnitElement {
  return parentId === undefined ? unit : { ...unit, parentId }
}

/** Whether the type of a unit lets it sit there. One without a known type may sit anywhere. */
export function unitFits(
  { units, unitTypes }: Pick<Organisation, 'units' | 'unitTypes'>,
  unit: UnitElement,
  parentId?: string,
): boolean {
  const type = typeOfUnit(unitTypes, unit)
  return !type || mayHaveParent(type, parentTypeOf(units, { parentId }))
}
