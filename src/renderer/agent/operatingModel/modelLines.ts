import type { LibraryOrigin, MadeFromLibrary } from '#renderer/model/kinds/libraryOrigin.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Duty, Role } from '#renderer/model/kinds/role.ts'
import type { UnitType, UnitTypePlace } from '#renderer/model/kinds/unitType.ts'
import { accountableFor, dutyOf, responsibleFor } from '#renderer/model/organisation/duties.ts'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'
import { linesSaid } from '#renderer/model/organisation/saidLines.ts'
import { typesHolding } from '#renderer/model/organisation/slots.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import type { OperatingModel } from '../writes/operatingModelSeen.ts'

/* How the records of the operating model are answered, by reads and changes alike. */

type Named = readonly { readonly id: string; readonly name: string }[]

export function unitTypeLine(type: UnitType, { unitTypes, roles }: OperatingModel): object {
  const { id, name, purpose, order, top, within, spans, slots, limit, from, until, successors } = type
  const lane = unitTypeLanes(unitTypes).laneOf.get(id)
  return {
    id,
    name,
    purpose,
    ...(lane === undefined ? { sitsNowhere: true } : { lane }),
    order,
    top,
    within: named(within, unitTypes),
    spans,
    slots: slots.map(({ role, min, max, reportsTo }) => ({
      roleId: role,
      role: nameIn(roles, role),
      min,
      max,
      reportsTo: saidLines(reportsTo, roles),
    })),
    limit,
    from,
    until,
    successors: successors && named(successors, unitTypes),
    ...originOf(type, unitTypes),
  }
}

/** The description is long, so a list only says that there is one. */
export function roleLine(
  role: Role,
  { unitTypes, roles, responsibilities }: OperatingModel,
  { describes = false } = {},
): object {
  const { id, name, short, purpose, description, manages, order, duties, from, until, successors } = role
  return {
    id,
    name,
    short,
    purpose,
    ...(describes ? { description } : { described: description ? true : undefined }),
    manages,
    order,
    reportsTo: saidLines(role.reportsTo, roles),
    duties: duties.map(({ responsibility, ...duty }) => ({
      responsibilityId: responsibility,
      responsibility: nameIn(responsibilities, responsibility),
      ...duty,
    })),
    heldIn: typesHolding(unitTypes, id).map(idAndName),
    from,
    until,
    successors: successors && named(successors, roles),
    ...originOf(role),
  }
}

export function responsibilityLine(responsibility: Responsibility, { roles }: OperatingModel): object {
  const { id, name, description, group, order } = responsibility
  const partOf = (role: Role, { responsibility: _id, ...duty }: Duty) => ({
    roleId: role.id,
    role: role.name,
    ...duty,
  })
  return {
    id,
    name,
    description,
    group,
    order,
    raci: inOwnOrder(roles).flatMap((role) => {
      const duty = dutyOf(role, id)
      return duty ? [partOf(role, duty)] : []
    }),
    accountable: accountableFor(roles, id).map(idAndName),
    responsible: responsibleFor(roles, id).map(idAndName),
    finding: accountabilityFinding(id, roles),
    ...originOf(responsibility),
  }
}

/** What is wrong with who answers for a responsibility; nothing where one role does. */
export function accountabilityFinding(responsibilityId: string, roles: readonly Role[]): string | undefined {
  const { length } = accountableFor(roles, responsibilityId)
  if (length === 1) return undefined
  return length === 0 ? 'nobody is accountable' : `${length} roles are accountable`
}

function saidLines(said: readonly SaidLine[] | undefined, roles: Named): readonly object[] | undefined {
  const lines = linesSaid(said).map(({ role, ...line }) => ({
    ...(role === undefined ? { by: 'nesting' } : { roleId: role, role: nameIn(roles, role) }),
    ...line,
  }))
  return lines.length > 0 ? lines : undefined
}

interface FromLibrary {
  readonly basedOn?: MadeFromLibrary & { readonly placed?: UnitTypePlace }
  readonly alsoBasedOn?: readonly LibraryOrigin[]
}

function originOf({ basedOn, alsoBasedOn }: FromLibrary, unitTypes: Named = []): object {
  const entryOf = ({ library, entry, version }: LibraryOrigin) => ({ library, entry, version })
  return {
    basedOn: basedOn && {
      ...entryOf(basedOn),
      name: basedOn.name,
      placed: basedOn.placed && {
        top: basedOn.placed.top,
        within: named(basedOn.placed.within, unitTypes),
      },
    },
    alsoBasedOn: alsoBasedOn?.map(entryOf),
  }
}

const idAndName = ({ id, name }: Named[number]) => ({ id, name })
const named = (ids: readonly string[], records: Named) => ids.map((id) => ({ id, name: nameIn(records, id) }))
const nameIn = (records: Named, id: string) => recordsById(records).get(id)?.name ?? id
