import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { holdersOn, holdingFrom, personOf } from '#renderer/model/kinds/holders.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { unitsOn } from '#renderer/model/organisation/organisationOn.ts'
import { kindOfUnitLine } from '#renderer/model/organisation/ownLines.ts'
import { lineByModel } from '#renderer/model/organisation/saidLines.ts'
import { isExceptionPlacement, slotsOn, typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import type { OrganisationAt } from '#renderer/model/treeIndex/organisationAt.ts'
import { byName } from '#shared/order.ts'

import type { OperatingException } from '../exceptions/operatingException.ts'

/** What the organisation makes of its operating model on a day. */
export interface OrganisationFacts {
  /** By name. */
  readonly units: readonly UnitFact[]
  /** What units and holders say otherwise than the model. */
  readonly saidBelow: readonly OperatingException[]
  unitsOfType(typeId: string): readonly UnitFact[]
  holdersIn(unitId: string, roleId: string): readonly HolderFact[]
  /** How many more people a unit asks for in a role. */
  vacantIn(unitId: string, roleId: string): number
  placesOf(roleId: string): readonly RolePlaceFact[]
  /** Of a role anywhere, or only in units of a type. */
  holdersOf(roleId: string, typeId?: string): RoleHolders
}

export interface UnitFact {
  readonly id: string
  readonly name: string
  readonly scope: string | undefined
  readonly typeId: string | undefined
  /** Those that it has places for, then those that people hold in it all the same. */
  readonly roles: readonly string[]
}

export interface HolderFact {
  readonly name: string
  readonly acting: boolean
}

export interface RolePlaceFact {
  readonly unit: UnitFact
  readonly holders: readonly HolderFact[]
  readonly vacant: number
}

export interface RoleHolders {
  readonly people: number
  /** The names of the units in which they hold it. */
  readonly units: readonly string[]
}

interface FactsGiven {
  readonly at: Pick<OrganisationAt, 'assignmentAt' | 'organisation' | 'unitAt'>
  readonly day: string
  readonly personName: (assignment: Assignment) => string
}

export function organisationFacts(given: FactsGiven): OrganisationFacts {
  const { at, day, personName } = given
  const { organisation, unitAt } = at
  const running = organisation.assignments.filter((assignment) => runsOn(assignment, day))
  const heldIn = new Map<string, string[]>()
  for (const { unitId, roleId } of running) heldIn.set(unitId, [...(heldIn.get(unitId) ?? []), roleId])

  const there = unitsOn(organisation, day).filter(isUnit)
  const slots = (unit: UnitElement) => slotsOn(organisation, unit, day)
  const units = there
    .map((unit) => ({
      id: unit.id,
      name: unitNamed(organisation, unit.id),
      scope: unitAt(unit.id)?.scope,
      typeId: unit.unitTypeId,
      roles: [...new Set([...slots(unit).map(({ role }) => role), ...(heldIn.get(unit.id) ?? [])])],
    }))
    .toSorted((one, other) => byName(one.name, other.name))

  const holdersIn = (unitId: string, roleId: string) =>
    holdersOn(running, unitId, roleId, day).map((assignment) => ({
      name: personName(assignment),
      acting: assignment.acting === true,
    }))
  const vacantIn = (unitId: string, roleId: string) => {
    const unit = recordsById(organisation.units).get(unitId)
    const asked = (unit && slots(unit).find(({ role }) => role === roleId)?.min) ?? 0
    return Math.max(0, asked - holdersOn(running, unitId, roleId, day).length)
  }

  return {
    units,
    saidBelow: [
      ...there.flatMap((unit) => saidByUnit(unit, given)),
      ...running.flatMap((assignment) => saidByHolder(assignment, given)),
    ],
    unitsOfType: (typeId) => units.filter((unit) => unit.typeId === typeId),
    holdersIn,
    vacantIn,
    placesOf: (roleId) =>
      units
        .filter(({ roles }) => roles.includes(roleId))
        .map((unit) => ({
          unit,
          holders: holdersIn(unit.id, roleId),
          vacant: vacantIn(unit.id, roleId),
        })),
    holdersOf(roleId, typeId) {
      const isMeant = (unitId: string) =>
        typeId === undefined || recordsById(organisation.units).get(unitId)?.unitTypeId === typeId
      const holding = holdingFrom(organisation, roleId, day).filter(({ unitId }) => isMeant(unitId))
      const nameOf = (unitId: string) => unitNamed(organisation, unitId)
      return {
        people: new Set(holding.map(personOf)).size,
        units: [...new Set(holding.map(({ unitId }) => unitId))].map(nameOf),
      }
    },
  }
}

function saidByUnit(unit: UnitElement, { at, day }: FactsGiven): OperatingException[] {
  const { organisation, unitAt } = at
  return (unit.reportingLines ?? [])
    .filter((line) => runsOn(line, day))
    .map((line) => {
      const kind = kindOfUnitLine(line)
      return {
        on: 'unit',
        key: `unit/${unit.id}/${line.role}/${kind}`,
        roleId: line.role,
        kind,
        units: 1,
        unitId: unit.id,
        unitName: unitNamed(organisation, unit.id),
        scope: unitAt(unit.id)?.scope,
        saysRole: line.to?.role,
        saysUnit: line.to && unitNamed(organisation, line.to.unit),
        departsFrom: saidByModel(organisation, unit, line.role, kind),
        line,
      }
    })
}

function saidByHolder(assignment: Assignment, { at, day, personName }: FactsGiven): OperatingException[] {
  const { organisation, assignmentAt } = at
  const { id, roleId, reportsTo = [] } = assignment
  const unit = recordsById(organisation.units).get(assignment.unitId)
  if (!unit) return []

  const common = {
    roleId,
    units: 1,
    unitId: unit.id,
    unitName: unitNamed(organisation, unit.id),
    scope: assignmentAt(assignment),
    assignmentId: id,
    holder: personName(assignment),
  }
  const lines = reportsTo
    .filter((line) => runsOn(line, day))
    .map((line): OperatingException => ({
      ...common,
      on: 'holder',
      key: `holder/${id}/${line.kind}`,
      kind: line.kind,
      saysRole: line.to.role,
      saysUnit: unitNamed(organisation, line.to.unit),
      departsFrom: saidByModel(organisation, unit, roleId, line.kind),
      line,
    }))
  if (!isExceptionPlacement(organisation, assignment)) return lines
  return [...lines, { ...common, on: 'outside', key: `outside/${id}`, kind: 'solid' }]
}

const unitNamed = ({ units }: Organisation, id: string) => unitNames(units).get(id) ?? id

function saidByModel(
  { unitTypes, roles }: Organisation,
  unit: UnitElement,
  roleId: string,
  kind: Parameters<typeof lineByModel>[3],
): string | undefined {
  return lineByModel(typeOfUnit(unitTypes, unit), recordsById(roles).get(roleId), roleId, kind)?.role
}
