import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'
import { plural } from '#shared/words/translate.ts'

import { isStandIn } from '../elements/standIns.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { type EndingRole, rolesEndedBy } from './rolesEnded.ts'

/** How much goes when somebody deletes what they selected. */
export interface DeletionSummary extends EndingRoles {
  readonly elements: number
  readonly connections: number
  readonly domainGroups: number
  /** Lines that nobody selected, and that go with the elements at their ends. */
  readonly cascadingConnections: number
  readonly standIns: number
}

/** What people hold in units that go. */
export interface EndingRoles {
  readonly roles: readonly EndingRole[]
  /** How many more had ended by themselves. */
  readonly earlierAssignments: number
}

export function deletionSummary(
  { elements, relations, assignments = [] }: StoredModel,
  selected: {
    readonly elementIds: readonly string[]
    readonly connectionIds: readonly string[]
    readonly domainGroups: readonly string[]
  },
  today: string,
): DeletionSummary {
  const going = new Set(selected.elementIds)
  const lines = new Set(selected.connectionIds)
  const { roles, earlier: earlierAssignments } = rolesEndedBy(assignments, going, today)
  return {
    elements: going.size,
    connections: lines.size,
    domainGroups: new Set(selected.domainGroups).size,
    cascadingConnections: relations.filter(
      ({ id, sourceId, targetId }) => !lines.has(id) && (going.has(sourceId) || going.has(targetId)),
    ).length,
    standIns: elements.filter((element) => going.has(element.id) && isStandIn(element)).length,
    roles,
    earlierAssignments,
  }
}

/** A single card goes at once, and undo brings it back; a line is easily hit by mistake, so it is always asked for. */
export function needsDeleteConfirmation({
  elements,
  connections,
  domainGroups,
}: Pick<DeletionSummary, 'connections' | 'domainGroups' | 'elements'>): boolean {
  return connections > 0 || (elements > 0 && elements + domainGroups > 1)
}

export function describeDeletion(
  { elements, connections, domainGroups, standIns }: DeletionSummary,
  t: Translate,
): string {
  const parts = [
    { count: elements, one: 'deletion.elementOne', other: 'deletion.elementOther' },
    { count: connections, one: 'deletion.connectionOne', other: 'deletion.connectionOther' },
    { count: domainGroups, one: 'deletion.groupOne', other: 'deletion.groupOther' },
  ].flatMap(({ count, ...keys }) => (count > 0 ? [plural(t, keys, count)] : []))
  const what = parts.length > 0 ? listed(parts, t) : t('deletion.nothing')
  return standIns > 0 ? t('deletion.withStandIns', { what, count: standIns }) : what
}

const ROLES_LISTED = 5

/** Says whose roles end because a unit goes, the first few by name. */
export function rolesEndedSentences(
  { roles, earlierAssignments }: EndingRoles,
  names: {
    person(person: Assignment['person']): string
    role(id: string): string
    unit(id: string): string
  },
  t: Translate,
): readonly string[] {
  const more = roles.length - ROLES_LISTED
  return [
    ...roles.slice(0, ROLES_LISTED).map(({ person, roleId, unitId }) =>
      t('deletion.roleEnds', {
        who: names.person(person),
        role: names.role(roleId),
        unit: names.unit(unitId),
      }),
    ),
    ...(more > 0
      ? [plural(t, { one: 'deletion.rolesMoreOne', other: 'deletion.rolesMoreOther' }, more)]
      : []),
    ...(earlierAssignments > 0
      ? [plural(t, { one: 'deletion.earlierOne', other: 'deletion.earlierOther' }, earlierAssignments)]
      : []),
  ]
}
