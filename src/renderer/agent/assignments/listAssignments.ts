import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { holdersOn, personOf, positionKey, runningIn, shareOf } from '#renderer/model/kinds/holders.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import type { UnitElement } from '#renderer/model/kinds/organisation.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { HolderLine } from '#renderer/model/kinds/reportingLine.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import {
  type Manager,
  managersOf,
  managersOfHolder,
  managingRoles,
} from '#renderer/model/organisation/managers.ts'
import { linesOfHolder } from '#renderer/model/organisation/reportingLines.ts'
import { isExceptionPlacement, slotsOf, slotsOn, typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { parentOn } from '#renderer/model/organisation/unitMoves.ts'
import type { IndexedOrganisation } from '#renderer/model/treeIndex/treeIndex.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { type AgentRegister, registerFor } from '../people/agentRegister.ts'
import { treeSeen } from '../reads/treeSeen.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { unitsRefusal } from './unitsRefusal.ts'

export async function assignmentsList(
  args: CallArguments<'assignments.list'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { index, today } = treeSeen(window)
  const day = isDay(args.on) ? args.on : today
  // Without the register the holders keep their ids.
  const register = await registerFor(window.shell).catch(() => undefined)
  const organisation = index.organisation()
  const { scope: keptIn, unitId, roleId, personId, all } = args
  const refusal = unitsRefusal([unitId], organisation)
  if (refusal) return refusal

  const say = saying(organisation, day, register)
  const canonical = (id: string) => register?.canonical(id) ?? id
  const wanted = index
    .assignments()
    .filter(
      ({ scope, assignment }) =>
        (typeof keptIn !== 'string' || scope === keptIn) &&
        (!unitId || assignment.unitId === unitId) &&
        (!roleId || assignment.roleId === roleId) &&
        (!personId || canonical(personOf(assignment)) === canonical(personId)) &&
        (all || runsOn(assignment, day)),
    )
  const unit = unitId ? recordsById(organisation.units).get(unitId) : undefined
  return json({
    day,
    total: wanted.length,
    assignments: wanted.map(({ scope, assignment }) => say.assignment(scope, assignment)),
    ...(unit && { unit: say.unit(unit) }),
  })
}

function saying(organisation: IndexedOrganisation, day: string, register: AgentRegister | undefined) {
  const { units, unitTypes, roles, assignments, moves = [] } = organisation
  const unitName = (id: string) => recordsById(units).get(id)?.name || id
  const roleName = (id: string) => recordsById(roles).get(id)?.name || id
  const personName = (id: string) => register?.words(pickedPerson(id))
  const position = ({ unitId, roleId }: Pick<Assignment, 'roleId' | 'unitId'>) => ({
    unitId,
    unit: unitName(unitId),
    roleId,
    role: roleName(roleId),
  })
  const manager = ({ person, via, ...at }: Manager) => ({
    personId: person,
    person: personName(person),
    ...position(at),
    via,
  })

  const above = (held: Assignment) => {
    const dotted = linesOfHolder(organisation, held, day).flatMap((line) =>
      line.kind === 'dotted' && line.state === 'lands'
        ? [{ ...position(line.to), ...(line.override && { override: true }) }]
        : [],
    )
    return {
      managedBy: managersOfHolder(organisation, held, day).map(manager),
      ...(dotted.length > 0 && { dotted }),
    }
  }
  // Whoever holds a role in a unit has the same people above; but not with a line of their own, nor where they manage
  // the unit themselves and would be above it.
  const managing = managingRoles(organisation, day)
  const known = new Map<string, ReturnType<typeof above>>()
  const aboveOf = (held: Assignment) => {
    if (held.reportsTo?.length || managing.has(held.roleId)) return above(held)
    const key = positionKey(held.unitId, held.roleId)
    const found = known.get(key) ?? above(held)
    known.set(key, found)
    return found
  }

  return {
    assignment(scope: string, held: Assignment): object {
      const { id, from, until, acting, reportsTo } = held
      return {
        id,
        scope,
        ...position(held),
        personId: personOf(held),
        person: personName(personOf(held)),
        share: Math.round(shareOf(held) * 100),
        from,
        until,
        acting,
        reportsTo: reportsTo?.map(ownLine),
        runs: runsOn(held, day),
        ...(isExceptionPlacement(organisation, held) && { exception: true }),
        ...aboveOf(held),
      }
    },
    unit(unit: UnitElement): object {
      const { id, name, unitTypeId } = unit
      const type = typeOfUnit(unitTypes, unit)
      const parentId = parentOn(unit, moves, day)
      const heldBy = (roleId: string) => ({
        roleId,
        role: roleName(roleId),
        held: holdersOn(assignments, id, roleId, day).length,
      })
      const beside = new Set(runningIn(assignments, id, day).map(({ roleId }) => roleId))
      for (const { role } of slotsOf(unit, type)) beside.delete(role)
      return {
        id,
        name,
        unitTypeId,
        unitType: type?.name,
        ...(parentId !== undefined && { parentId, parent: unitName(parentId) }),
        slots: slotsOn(organisation, unit, day).map(({ role, min, max }) => ({
          ...heldBy(role),
          min,
          max,
          manages: recordsById(roles).get(role)?.manages,
        })),
        ...(type && beside.size > 0 && { exceptions: [...beside].map(heldBy) }),
        managedBy: managersOf(organisation, id, day).map(manager),
      }
    },
  }

  function ownLine({ to, ...line }: HolderLine) {
    const { scope, unit, role, person } = to
    return {
      to: {
        scope,
        ...position({ unitId: unit, roleId: role }),
        ...(person !== undefined && { person: pickedPerson(person) }),
      },
      ...line,
    }
  }
}
