import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import { lineSaidOf, linesSaid } from '#renderer/model/organisation/saidLines.ts'

import { sameLine } from '../edits/roleEdits.ts'
import type { OrganisationFacts } from '../facts/organisationFacts.ts'
import type { OperatingModel } from '../operatingModel.ts'
import type { OperatingException } from './operatingException.ts'

/** All that is said otherwise than by the roles, in the order of these. */
export function exceptionsOf(model: OperatingModel, facts: OrganisationFacts): OperatingException[] {
  const placeOf = new Map(model.roles.map(({ id }, at) => [id, at]))
  return [...slotExceptions(model, facts), ...facts.saidBelow].toSorted(
    (one, other) => (placeOf.get(one.roleId) ?? 0) - (placeOf.get(other.roleId) ?? 0),
  )
}

/** The lines of slots that differ from those of their roles. */
function slotExceptions(
  { unitTypes, roles }: OperatingModel,
  facts: Pick<OrganisationFacts, 'unitsOfType'>,
): OperatingException[] {
  const roleBy = recordsById(roles)
  return unitTypes.flatMap(({ id: typeId, slots }) => {
    const units = facts.unitsOfType(typeId).length
    return slots.flatMap((slot, slotIndex) =>
      linesSaid(slot.reportsTo).flatMap((line): OperatingException[] => {
        const { kind } = line
        const ofRole = lineSaidOf(kind, roleBy.get(slot.role))
        if (ofRole && ofRole.role === line.role && ofRole.within === line.within) return []
        return [
          {
            on: 'type',
            key: `type/${typeId}/${slot.role}/${kind}/${slotIndex}`,
            roleId: slot.role,
            kind,
            units,
            typeId,
            slotIndex,
            line,
            saysRole: line.role,
            departsFrom: ofRole?.role,
          },
        ]
      }),
    )
  })
}

/** A line that several unit types say for one role, and which the role could say itself. */
export interface ManySuggestion {
  readonly roleId: string
  readonly line: SaidLine & { readonly role: string }
  readonly types: number
  readonly units: number
}

export function manySayTheSame(exceptions: readonly OperatingException[]): ManySuggestion[] {
  const found: ManySuggestion[] = []
  for (const exception of exceptions) {
    if (exception.on !== 'type' || exception.kind !== 'solid') continue
    const { roleId, units, line } = exception
    const { role, kind, within } = line
    const isDated = line.from !== undefined || line.until !== undefined
    if (role === undefined || isDated) continue
    const at = found.findIndex((each) => each.roleId === roleId && sameLine(each.line, line))
    const held = found[at]
    if (held) found[at] = { ...held, types: held.types + 1, units: held.units + units }
    else found.push({ roleId, types: 1, units, line: { kind, role, ...(within && { within }) } })
  }
  return found.filter(({ types }) => types > 1)
}
