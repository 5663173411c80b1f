/*
 * Finds what still points at a unit type or a role, so that its removal can be refused with the
 * uses spelled out. The caller hands refuseUsed a finder, which runs only once the scopes are
 * known to be read; its phrases go to inUse. The finders search both the operating model, for
 * types, roles and rules, and the organisation, for units and assignments.
 */
import type { HolderLine } from '#renderer/model/kinds/reportingLine.ts'
import { linesSaid } from '#renderer/model/organisation/saidLines.ts'
import type { OrganisationAt } from '#renderer/model/treeIndex/organisationAt.ts'
import { isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { inUse } from '../writes/inUse.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'

/** Refuses to take away what any scope still uses, and also while one of them cannot be asked. */
export function refuseUsed(
  view: WriteView,
  usesIn: (seen: OrganisationAt) => readonly string[],
): AgentRefusal | undefined {
  const listing = view.tree.listing()
  if (!isListed(listing)) return refused('agent.notAllRead', 'the tree of scopes has not been read yet')
  const seen = organisationSeenHere(view)
  // Scopes the listing could not read and those the organisation lacks are merged, so one found in
  // both is named once. A finder that ran with a gap could return an empty list while a use sits
  // in the unread scope.
  const unread = new Set([...(listing.unreadable ?? []), ...seen.unread])
  if (unread.size > 0) return refused('agent.notAllRead', [...unread].map(scopeSaid).join(', '))
  return inUse(usesIn(seen))
}

const said = ({ id, name }: { readonly id: string; readonly name: string }) => `${name} (${id})`

export function unitTypeUses(
  typeId: string,
  { unitTypes }: OperatingModel,
  { organisation, scopeTypes, unitAt }: OrganisationAt,
): readonly string[] {
  // The type's own record is skipped, as what it says of itself goes with it. Another type that
  // both may sit in it and names it as a successor gives two phrases.
  return [
    ...unitTypes
      .filter(({ id }) => id !== typeId)
      .flatMap((type) => [
        ...(type.within.includes(typeId) ? [`unit type ${said(type)} may sit in it`] : []),
        ...(type.successors?.includes(typeId) ? [`unit type ${said(type)} names it as a successor`] : []),
      ]),
    ...organisation.units
      .filter(({ unitTypeId }) => unitTypeId === typeId)
      .map((unit) => `unit ${said(unit)} in ${scopeSaid(unitAt(unit.id)?.scope ?? '')} is one`),
    ...[...scopeTypes].flatMap(([path, type]) =>
      type === typeId ? [`scope ${scopeSaid(path)} is one`] : [],
    ),
  ]
}

export function roleUses(
  roleId: string,
  { unitTypes, roles, operatingRules }: OperatingModel,
  { organisation, unitAt, assignmentAt }: OrganisationAt,
): readonly string[] {
  // Tests the far end of a line, the holder reported to, as against the role the line itself may
  // carry.
  const isTo = ({ to }: { readonly to?: HolderLine['to'] }) => to?.role === roleId
  return [
    ...unitTypes.flatMap((type) =>
      type.slots.flatMap(({ role, reportsTo }) => {
        // A slot gives at most one phrase: once it is a slot for the role, its reporting lines are
        // not searched as well.
        if (role === roleId) return [`unit type ${said(type)} has a slot for it`]
        const reports = linesSaid(reportsTo).some((line) => line.role === roleId)
        return reports ? [`unit type ${said(type)} has ${role} report to it`] : []
      }),
    ),
    ...roles
      .filter(({ id }) => id !== roleId)
      .flatMap((role) => [
        ...(linesSaid(role.reportsTo).some((line) => line.role === roleId)
          ? [`role ${said(role)} reports to it`]
          : []),
        ...(role.successors?.includes(roleId) ? [`role ${said(role)} names it as a successor`] : []),
      ]),
    ...operatingRules.filter(({ role }) => role === roleId).map(({ id }) => `the rule ${id} names it`),
    ...organisation.units.flatMap((unit) => {
      const where = `unit ${said(unit)} in ${scopeSaid(unitAt(unit.id)?.scope ?? '')}`
      const { extraSlots = [], reportingLines = [] } = unit
      // A unit's own lines count when the role stands at either end; several such lines in one
      // unit still make one phrase.
      return [
        ...(extraSlots.some(({ role }) => role === roleId) ? [`${where} has a slot of its own for it`] : []),
        ...(reportingLines.some((line) => line.role === roleId || isTo(line))
          ? [`${where} has a reporting line of its own with it`]
          : []),
      ]
    }),
    ...organisation.assignments.flatMap((assignment) => {
      const { id, unitId, until, reportsTo = [] } = assignment
      const where = `assignment ${id} in ${scopeSaid(assignmentAt(assignment) ?? '')}`
      // An assignment that holds the role is told once, without looking at whom it reports to. Its
      // until is only put into words, not compared with today, so an end day does not by itself
      // free the role.
      if (assignment.roleId === roleId) {
        return [`${where} holds it in unit ${unitId}${until === undefined ? '' : `, until ${until}`}`]
      }
      return reportsTo.some(isTo) ? [`${where} reports to it`] : []
    }),
  ]
}
