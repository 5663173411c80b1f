import type { Command } from '../commands/command.ts'
import { positionKey } from '../kinds/holders.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { newLoop } from './lineRefusals.ts'
import { type Manager, managersOf } from './managers.ts'
import { organisationOn, unitsOn } from './organisationOn.ts'
import { everyLineOn, type ReportingLine } from './reportingLines.ts'
import type { ReportingLoop } from './reportingLoops.ts'
import type { FiledIn } from './servedScopes.ts'
import { typeOfUnit } from './slots.ts'
import { movesInForce, type OrganisationMove, parentOn } from './unitMoves.ts'
import { isUnit, loopsAt, unitsBelow } from './units.ts'
import { mayHaveParent, parentTypeOf } from './unitTypePlaces.ts'

interface PlannedOrganisation extends Organisation {
  readonly moves?: readonly OrganisationMove[]
}

/** Units that are to stand in another one, or at the top, from now on. */
interface Placing {
  readonly organisation: PlannedOrganisation
  /** The one that was asked for first. */
  readonly unitIds: readonly string[]
  /** Absent for the top. */
  readonly parentId?: string | undefined
  readonly day: string
}

export interface UnitMoveAsk extends Placing {
  readonly scopeOf: FiledIn
}

/** Why units cannot stand there, whatever it is that they would stand in. */
export type PlaceRefusal =
  | { readonly reason: 'itself'; readonly unitId: string }
  /** A plan has moved the unit already, so its own record says nothing of where it stands. */
  | {
      readonly reason: 'planned'
      readonly unitId: string
      readonly plan: OrganisationMove['plan']
      readonly on: string
    }
  /** With the first day on which the unit would stand inside itself. */
  | { readonly reason: 'loop'; readonly unitId: string; readonly day: string }

export type UnitMoveRefusal =
  | PlaceRefusal
  | { readonly reason: 'notAUnit' | 'notKept'; readonly unitId: string }
  | { readonly reason: 'unknownParent' | 'parentNotAUnit'; readonly parentId: string }

/** What a move does: in every scope, to the people of the units, and beside what plans will do to them. */
export interface UnitMovePlan {
  readonly ok: true
  /** The units that change place. */
  readonly moved: readonly string[]
  readonly parentId?: string
  readonly steps: ReadonlyMap<string, readonly Command[]>
  readonly fits: readonly { readonly unitId: string; readonly fits: boolean; readonly parentType?: string }[]
  readonly managers: readonly ManagersChanged[]
  /** As it will be. */
  readonly organisation: Organisation
  /** The reporting lines that will lead elsewhere. */
  readonly lines: readonly ReportingLine[]
  /** People who would come to manage each other, since a line leads against the nesting. */
  readonly loop?: ReportingLoop
  /** What plans will still move, whatever is done now. */
  readonly planned: readonly OrganisationMove[]
}

interface ManagersChanged {
  readonly unitId: string
  readonly before: readonly Manager[]
  readonly after: readonly Manager[]
}

/** Puts units under another one, or at the top. A type that does not suit the place is told and refuses nothing. */
export function unitMove(ask: UnitMoveAsk): UnitMovePlan | ({ readonly ok: false } & UnitMoveRefusal) {
  const { organisation, scopeOf, parentId, day } = ask
  const unitIds = [...new Set(ask.unitIds)]
  const refusal = unknownIn(ask) ?? placeRefusal(ask)
  if (refusal) return { ok: false, ...refusal }

  const units = unitIds.map((id) => recordsById(organisation.units).get(id)!)
  const moving = units.filter((unit) => unit.parentId !== parentId)
  const steps = new Map<string, Command[]>()
  for (const { id } of moving) {
    const scope = scopeOf(id)
    if (scope === undefined) return { ok: false, reason: 'notKept', unitId: id }
    // Its old place among its siblings says nothing beside the new ones.
    const command = { type: 'element.update', id, patch: { parentId, order: undefined } }
    steps.set(scope, [...(steps.get(scope) ?? []), command])
  }

  const laid = laidOut(ask)
  const loop = newLoop(organisation, laid, day)
  const parentType = parentTypeOf(organisation.units, { parentId })
  return {
    ok: true,
    moved: moving.map(({ id }) => id),
    ...(parentId !== undefined && { parentId }),
    steps,
    fits: units.map((unit) => ({
      unitId: unit.id,
      fits: unitFits(organisation, unit, parentId),
      ...(parentType !== undefined && { parentType }),
    })),
    managers: unitIds.map((unitId) => ({
      unitId,
      before: managersFromAbove(organisation, unitId, day),
      after: managersFromAbove(laid, unitId, day),
    })),
    organisation: laid,
    lines: linesMoved(organisation, laid, day),
    ...(loop && { loop }),
    planned: (organisation.moves ?? []).filter(
      ({ unitId, on }) => unitIds.includes(unitId) && isDay(on) && on > day,
    ),
  }
}

function unknownIn({ organisation, unitIds, parentId }: Placing): UnitMoveRefusal | undefined {
  const byUnit = recordsById(organisation.units)
  for (const unitId of unitIds) {
    const unit = byUnit.get(unitId)
    if (!unit || !isUnit(unit)) return { reason: 'notAUnit', unitId }
    if (unitId === parentId) return { reason: 'itself', unitId }
  }
  if (parentId === undefined) return undefined
  const parent = byUnit.get(parentId)
  if (!parent) return { reason: 'unknownParent', parentId }
  return isUnit(parent) ? undefined : { reason: 'parentNotAUnit', parentId }
}

export function placeRefusal(placing: Placing): PlaceRefusal | undefined {
  const { organisation, unitIds, parentId, day } = placing
  const itself = unitIds.find((unitId) => unitId === parentId)
  if (itself !== undefined) return { reason: 'itself', unitId: itself }

  const { moves = [] } = organisation
  const inForce = movesInForce(moves, day)
  for (const unitId of unitIds) {
    const move = inForce.get(unitId) as OrganisationMove | undefined
    if (move) return { reason: 'planned', unitId, plan: move.plan, on: move.on }
  }

  const laid = laidOut(placing)
  const later = moves.map(({ on }) => on).filter((on) => on > day && isDay(on))
  for (const each of new Set([day, ...later.toSorted()])) {
    const { units } = organisationOn(laid, each)
    const looping = unitIds.find((unitId) => loopsAt(units, unitId))
    if (looping !== undefined) return { reason: 'loop', unitId: looping, day: each }
  }
  return undefined
}

function linesMoved(before: Organisation, after: Organisation, day: string): readonly ReportingLine[] {
  const landingOf = (line: ReportingLine) =>
    line.state === 'lands' ? positionKey(line.to.unitId, line.to.roleId, line.to.person) : line.state
  const lineKey = ({ unitId, roleId, kind, assignmentId = '' }: ReportingLine) =>
    [unitId, roleId, kind, assignmentId].join('\0')
  const held = new Map(everyLineOn(before, day).map((line) => [lineKey(line), landingOf(line)]))
  return everyLineOn(after, day).filter((line) => held.get(lineKey(line)) !== landingOf(line))
}

/** The organisation as it would be. */
function laidOut({ organisation, unitIds, parentId }: Placing): Organisation {
  const moving = new Set(unitIds)
  const units = organisation.units.map((unit) => (moving.has(unit.id) ? under(unit, parentId) : unit))
  return { ...organisation, units }
}

function under({ parentId: _before, order: _place, ...unit }: UnitElement, parentId?: string): UnitElement {
  return parentId === undefined ? unit : { ...unit, parentId }
}

/** Whether the type of a unit lets it sit there. One without a known type may sit anywhere. */
export function unitFits(
  { units, unitTypes }: { readonly units: readonly UnitElement[]; readonly unitTypes: readonly UnitType[] },
  unit: UnitElement,
  parentId?: string,
): boolean {
  const type = typeOfUnit(unitTypes, unit)
  return !type || mayHaveParent(type, parentTypeOf(units, { parentId }))
}

/** The other units that stand in the same one on the day. */
export function unitsBeside(organisation: Organisation, unitId: string, day: string): readonly UnitElement[] {
  const { units, moves = [] } = organisation
  const unit = recordsById(units).get(unitId)
  if (!unit) return []
  const parentId = parentOn(unit, moves, day)
  return unitsOn(organisation, day).filter((other) => other.id !== unitId && other.parentId === parentId)
}

/** Who manages a unit without standing in it, or in one below. */
function managersFromAbove(organisation: Organisation, unitId: string, day: string): Manager[] {
  const { units } = organisationOn(organisation, day)
  const inside = new Set([unitId, ...unitsBelow(units, unitId)])
  return managersOf(organisation, unitId, day).filter((manager) => !inside.has(manager.unitId))
}
