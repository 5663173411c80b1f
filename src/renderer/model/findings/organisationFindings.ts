import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import { asNamed, type Canonical } from '../kinds/holders.ts'
import { unitsOn } from '../organisation/organisationOn.ts'
import { reportingFindings } from '../organisation/reportingLoops.ts'
import { typeLinkOf } from '../organisation/servedScopes.ts'
import { servesDomainOn, servingUnits } from '../organisation/servingUnits.ts'
import { unitFindings } from '../organisation/unitFindings.ts'
import { type OrganisationAt, organisationAt } from '../treeIndex/organisationAt.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { nameIn, organisationFinding, reportingFinding } from './organisationFinding.ts'

export function organisationFindings(
  index: TreeIndex,
  day: string,
  canonical?: Canonical,
): readonly Finding[] {
  return findingsOfOrganisation(organisationAt(index), day, canonical)
}

/** Where units, people and scopes do not fit the operating model on a day. */
export function findingsOfOrganisation(
  at: OrganisationAt,
  day: string,
  canonical: Canonical = asNamed,
): readonly Finding[] {
  const { organisation, owns, unread } = at
  if (organisation.units.length + organisation.assignments.length === 0) return []

  const findings = [
    ...unitFindings(organisation, day, { owns, canonical }).flatMap((found) =>
      organisationFinding(at, found),
    ),
    ...notServing(at, day),
    ...scopeTypeFindings(at, day),
    ...servedScopesGone(at),
    ...reportingFindings(organisation, day).map((found) => reportingFinding(at, found, day)),
  ]
  return provable(findings, unread)
}

/**
 * The findings as somebody reads them who sees all scopes at once: too much work, which is told in each scope that can
 * lessen it, counts once for each person.
 */
export function readTogether(findings: readonly Finding[]): readonly Finding[] {
  const told = new Set<string>()
  return findings.filter(({ key, id }) => {
    if (key !== 'check.personOverloaded') return true
    const isFirst = !told.has(id)
    told.add(id)
    return isFirst
  })
}

const filedIn = (at: OrganisationAt) => (unitId: string) => at.unitAt(unitId)?.scope

/** The units that answer for a function of a scope which they do not serve. */
function notServing(at: OrganisationAt, day: string): readonly Finding[] {
  const { organisation } = at
  const standing = new Map(unitsOn(organisation, day).map((unit) => [unit.id, unit]))
  return at.assigned().flatMap(({ scope, relation, function: { id, name, scope: served } }): Finding[] => {
    const unit = standing.get(relation.sourceId)
    if (!unit || servesDomainOn(organisation, unit.id, served, day, filedIn(at))) return []
    return [
      {
        key: 'check.unitNotServing',
        scope,
        id,
        name,
        detail: unit.name,
        fields: [unit.id, relation.id],
        scopes: [served],
      },
    ]
  })
}

function scopeTypeFindings(at: OrganisationAt, day: string): readonly Finding[] {
  const { organisation, scopeTypes } = at
  const { unitTypes } = organisation
  const isKnown = (id: string) => unitTypes.some((type) => type.id === id)
  return Array.from(scopeTypes).flatMap(([scope, unitTypeId]): Finding[] => {
    const { units } = servingUnits(organisation, scope, day, filedIn(at))
    const types = [...new Set(units.flatMap((unit) => unit.unitTypeId ?? []))]
    const detail = nameIn(unitTypes, unitTypeId)
    const about = { scope, id: scope, scopes: [scope], detail, fields: [unitTypeId] }
    switch (typeLinkOf({ unitTypeId }, types, isKnown)) {
      case 'disagrees':
        return [
          {
            key: 'check.scopeTypeDisagrees',
            ...about,
            name: types.map((type) => nameIn(unitTypes, type)).join(', '),
            fields: [unitTypeId, ...units.map(({ id }) => id)],
          },
        ]
      case 'unserved':
        return [{ key: 'check.scopeTypeUnserved', ...about, name: detail }]
      case 'gone':
        return [{ key: 'check.scopeTypeGone', ...about, name: unitTypeId }]
      case 'agrees':
      case 'unsaid':
        return []
    }
  })
}

function servedScopesGone({ organisation, unitAt, scopePaths }: OrganisationAt): readonly Finding[] {
  return organisation.units.flatMap(({ id, scopes = [] }) => {
    const unit = unitAt(id)
    if (!unit) return []
    return [...new Set(scopes)]
      .filter((path) => !scopePaths.has(path))
      .map((path) => ({
        key: 'check.servedScopeGone' as const,
        scope: unit.scope,
        id,
        name: unit.name,
        detail: path,
        fields: [path],
      }))
  })
}
