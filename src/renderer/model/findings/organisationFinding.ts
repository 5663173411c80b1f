import { byId } from '#shared/order.ts'

import type { Finding } from '../checks/finding.ts'
import type { Position } from '../kinds/holders.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { ReportingLine } from '../organisation/reportingLines.ts'
import type { ReportingFinding, ReportingLoop } from '../organisation/reportingLoops.ts'
import type { UnitFinding } from '../organisation/unitFindings.ts'
import type { OrganisationAt } from '../treeIndex/organisationAt.ts'

/** What the rules of the organisation found, as findings in the scopes that can put it right. */
export function organisationFinding(at: OrganisationAt, found: UnitFinding): readonly Finding[] {
  const { organisation, assignmentAt } = at
  if (found.kind === 'overloaded') {
    const { person, load, assignments } = found
    const scopes = new Set(assignments.flatMap((assignment) => assignmentAt(assignment) ?? []))
    return [...scopes].toSorted(byId).map((scope) => ({
      key: 'check.personOverloaded',
      scope,
      id: person,
      name: person,
      person,
      count: Math.round(load * 100),
    }))
  }

  const unit = unitWords(at, found.unitId)
  const type = nameIn(organisation.unitTypes, at.unitAt(found.unitId)?.type ?? '', '')
  const role = (id: string) => nameIn(organisation.roles, id)
  switch (found.kind) {
    case 'vacant': {
      const { roleId, held: count, min: limit } = found
      return [{ key: 'check.roleVacant', ...unit, detail: role(roleId), fields: [roleId], count, limit }]
    }
    case 'overMax': {
      const { roleId, held: count, max: limit } = found
      return [{ key: 'check.roleOverMax', ...unit, detail: role(roleId), fields: [roleId], count, limit }]
    }
    case 'misplaced': {
      const { parentType } = found
      const fields = parentType !== undefined && { fields: [parentType] }
      return [{ key: 'check.unitMisplaced', ...unit, detail: type, ...fields }]
    }
    case 'spans':
      return [{ key: 'check.unitSpans', ...unit, detail: type, count: found.serves }]
    case 'overLimit':
      return [{ key: 'check.unitOverLimit', ...unit, detail: type, count: found.owns, limit: found.limit }]
    case 'endedType':
      return [{ key: 'check.unitTypeEnded', ...unit, detail: type, fields: [found.unitTypeId] }]
    case 'endedUnit':
    case 'endedRole': {
      const { assignment } = found
      const scope = assignmentAt(assignment) ?? unit.scope
      const detail = role(assignment.roleId)
      return [{ key: 'check.assignmentEnded', ...unit, scope, detail, fields: [assignment.id] }]
    }
    case 'orphaned': {
      const { id, roleId, person } = found.assignment
      const scope = assignmentAt(found.assignment) ?? ''
      const about = { id, name: person.person, person: person.person }
      return [{ key: 'check.assignmentOrphaned', scope, ...about, detail: role(roleId) }]
    }
  }
}

export function reportingFinding(at: OrganisationAt, found: ReportingFinding, day: string): Finding {
  const { roles } = at.organisation
  const position = ({ unitId, roleId }: Position) =>
    `${nameIn(roles, roleId)} (${unitWords(at, unitId).name})`

  if (found.kind === 'loop') {
    const { chain, day: from } = found
    const words = chain.map(position).join(' → ')
    return {
      key: 'check.reportingLoop',
      ...unitWords(at, chain[0]?.unitId ?? ''),
      detail: from > day ? `${words} · ${from}` : words,
      fields: loopFields(chain),
    }
  }

  const { line } = found
  const { unitId, roleId } = line
  const about = { ...unitWords(at, unitId), detail: nameIn(roles, roleId) }
  const own = line.assignmentId === undefined ? [] : [line.assignmentId]
  if (found.kind === 'dangling') {
    return { key: 'check.reportingDangling', ...about, fields: [roleId, ...own] }
  }
  if (found.kind === 'ambiguous') {
    const candidates = candidatesOf(line)
    return {
      key: 'check.reportingAmbiguous',
      ...about,
      fields: [roleId, ...candidates],
      count: candidates.length,
    }
  }
  if (line.state !== 'lands') return { key: 'check.reportingVacant', ...about, fields: [roleId, ...own] }
  return {
    key: 'check.reportingVacant',
    ...about,
    detail: `${about.detail} → ${position(line.to)}`,
    fields: [roleId, line.to.unitId, line.to.roleId, ...own],
  }
}

const candidatesOf = (line: ReportingLine) => (line.state === 'ambiguous' ? line.candidates : [])

/** The unit of the first position is what the finding is about. */
const loopFields = (chain: ReportingLoop) =>
  chain.flatMap(({ unitId, roleId }, at) => (at === 0 ? [roleId] : [unitId, roleId]))

function unitWords(at: OrganisationAt, id: string): Pick<Finding, 'id' | 'name' | 'scope'> {
  const unit = at.unitAt(id)
  return { scope: unit?.scope ?? '', id, name: unit?.name ?? id }
}

/** Its id where nobody keeps it any more. */
export function nameIn(
  records: readonly { readonly id: string; readonly name: string }[],
  id: string,
  otherwise = id,
): string {
  return recordsById(records).get(id)?.name ?? otherwise
}
