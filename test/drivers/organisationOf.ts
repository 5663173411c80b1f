import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { UnitMove } from '#renderer/model/kinds/transition.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

interface Said {
  /** By id, each with what matters of it. */
  readonly units?: { readonly [id: string]: Partial<UnitElement> }
  readonly unitTypes?: { readonly [id: string]: Partial<UnitType> }
  readonly roles?: { readonly [id: string]: Partial<Role> }
  readonly assignments?: readonly Assignment[]
  readonly moves?: readonly UnitMove[]
}

/** An organisation in few words. A unit is of the type “team” unless it says otherwise. */
export function organisationOf({
  units = {},
  unitTypes = {},
  roles = {},
  assignments = [],
  moves = [],
}: Said): Organisation {
  return {
    units: Object.entries(units).map(([id, said]) => ({
      id,
      kind: 'actor',
      name: id,
      lifecycle: 'live',
      unitTypeId: 'team',
      ...said,
    })),
    unitTypes: Object.entries(unitTypes).map(([id, said]) => ({
      id,
      name: id,
      within: [],
      slots: [],
      ...said,
    })),
    roles: Object.entries(roles).map(([id, said]) => ({ id, name: id, duties: [], ...said })),
    assignments,
    ...(moves.length > 0 && { moves }),
  }
}

/** Somebody's role in a unit; the id says the three. */
export function holds(
  person: string,
  roleId: string,
  unitId: string,
  more: Partial<Assignment> = {},
): Assignment {
  return { id: `${person} ${roleId} ${unitId}`, person: { person }, roleId, unitId, ...more }
}
