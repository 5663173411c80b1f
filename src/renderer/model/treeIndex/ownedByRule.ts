import { asNamed, type Canonical, holdersIn, personOf } from '../kinds/holders.ts'
import type { OperatingRule, OperatingRuleKind } from '../kinds/operatingRule.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { scopesServed } from '../organisation/servedScopes.ts'
import { ruleRole } from '../organisation/servingUnits.ts'
import type { TreeIndex } from './treeIndex.ts'

/** What a person owns because of a role that they hold. */
export interface OwnedByRule {
  readonly kind: 'application' | 'domain'
  /** The scope that keeps an application; of a domain its own path, which is its id too. */
  readonly scope: string
  readonly id: string
  readonly name: string
  readonly day: string
}

/** The units in which somebody holds the role that owns things of that kind. */
function unitsByRule(
  organisation: Organisation,
  rules: readonly OperatingRule[],
  kind: OperatingRuleKind,
  person: string,
  day: string,
  canonical: Canonical = asNamed,
): readonly string[] {
  const role = ruleRole(rules, kind)
  if (role === undefined) return []
  const held = organisation.assignments.filter(
    (assignment) =>
      assignment.roleId === role &&
      canonical(personOf(assignment)) === canonical(person) &&
      holdersIn(organisation, role, assignment.unitId, day).some(
        (holder) => holder.assignment === assignment,
      ),
  )
  return [...new Set(held.map(({ unitId }) => unitId))]
}

/** `ids` are all ids that lead to the person. */
export function ownedByRule(
  index: Pick<TreeIndex, 'operatingModel' | 'organisation' | 'register' | 'units'>,
  ids: ReadonlySet<string>,
  day: string,
  nameOfScope: (path: string) => string,
): readonly OwnedByRule[] {
  const { operatingRules } = index.operatingModel()
  const [person] = ids
  if (person === undefined) return []
  const asOne: Canonical = (id) => (ids.has(id) ? person : id)
  const unitsOf = (kind: OperatingRuleKind) =>
    new Set(unitsByRule(index.organisation(), operatingRules, kind, person, day, asOne))

  const owning = unitsOf('applicationOwner')
  const applications = index
    .register()
    .filter(({ partyId, owner }) => partyId !== undefined && owning.has(partyId) && owner === undefined)
    .map(({ id, name, master = '' }) => ({ kind: 'application' as const, scope: master, id, name, day }))

  const serving = unitsOf('domainOwner')
  const paths = index
    .units()
    .filter(({ unit }) => serving.has(unit.id))
    .flatMap(({ unit, scope }) => scopesServed(unit, () => scope))
  const domains = [...new Set(paths)].map((path) => ({
    kind: 'domain' as const,
    scope: path,
    id: path,
    name: nameOfScope(path),
    day,
  }))
  return [...applications, ...domains]
}
