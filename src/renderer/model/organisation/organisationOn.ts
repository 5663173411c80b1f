import { unitOn } from '../kinds/inForce.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { readOnceADay } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { UnitMove } from '../kinds/transition.ts'
import { movesInForce, parentOn } from './unitMoves.ts'
import { loopsAt } from './units.ts'

type Moving = Pick<Organisation, 'units' | 'moves'>

/** The organisation with every unit where it stands on the day; the very same one where no move says otherwise. */
export function organisationOn<O extends Moving>(organisation: O, day: string): O {
  return laidOn(organisation, day) as O
}

const laidOn = readOnceADay((organisation: Moving, day): Moving => {
  const { units, moves = [] } = organisation
  if (movesInForce(moves, day).size === 0) return organisation

  const moved = units.map((unit) => placedUnder(unit, parentOn(unit, moves, day)))
  return moved.every((unit, at) => unit === units[at]) ? organisation : { ...organisation, units: moved }
})

function placedUnder(unit: UnitElement, parentId: string | undefined): UnitElement {
  if (unit.parentId === parentId) return unit
  const { parentId: _before, ...rest } = unit
  return parentId === undefined ? rest : { ...rest, parentId }
}

/** The units that stand on the day, where they stand then. */
export function unitsOn(organisation: Moving, day: string): readonly UnitElement[] {
  return organisationOn(organisation, day).units.filter((unit) => unitOn(unit, day))
}

/** Whether a move would bring a unit under itself, at once or by what is planned after it. */
export function makesLoop(organisation: Moving, move: UnitMove): boolean {
  const { unitId, parentId, on } = move
  if (parentId === undefined || !isDay(on)) return false
  if (parentId === unitId) return true

  const { moves = [] } = organisation
  const after = { units: organisation.units, moves: [...moves, move] }
  const later = moves.map((each) => each.on).filter((day) => day > on && isDay(day))
  return [...new Set([on, ...later])].some((day) => loopsAt(organisationOn(after, day).units, unitId))
}
