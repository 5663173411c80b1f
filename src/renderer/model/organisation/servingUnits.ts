import { type Holder, holdersIn } from '../kinds/holders.ts'
import type { OperatingRule, OperatingRuleKind } from '../kinds/operatingRule.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { organisationOn, unitsOn } from './organisationOn.ts'
import { compareUnits, unitTypeRank } from './ownOrder.ts'
import { type FiledIn, isServable, scopesServed } from './servedScopes.ts'
import { isUnit, unitsAbove } from './units.ts'

interface ServingUnits {
  readonly units: readonly UnitElement[]
  /** Those that serve the scope only because a unit above them does. */
  readonly through: readonly UnitElement[]
}

export function servingUnits(
  organisation: Organisation,
  path: string,
  day: string,
  filedIn: FiledIn,
): ServingUnits {
  const serving = unitsOn(organisation, day)
    .filter((unit) => isUnit(unit) && scopesServed(unit, filedIn).includes(path))
    .toSorted(compareUnits(unitTypeRank(organisation.unitTypes)))
  const ids = new Set(serving.map(({ id }) => id))
  const { units } = organisationOn(organisation, day)
  const isThrough = ({ id, scopes }: UnitElement) =>
    scopes === undefined && unitsAbove(units, id).some((above) => ids.has(above))
  return {
    units: serving.filter((unit) => !isThrough(unit)),
    through: serving.filter(isThrough),
  }
}

/** Of the units that serve a scope the one that speaks for it: one kept there first, then the nearest to the top. */
export function servingUnitFiledHighest(
  organisation: Organisation,
  path: string,
  day: string,
  filedIn: FiledIn,
): UnitElement | undefined {
  const { units } = organisationOn(organisation, day)
  const isElsewhere = ({ id }: UnitElement) => Number(filedIn(id) !== path)
  const depth = ({ id }: UnitElement) => unitsAbove(units, id).length
  return servingUnits(organisation, path, day, filedIn).units.toSorted(
    (one, other) => isElsewhere(one) - isElsewhere(other) || depth(one) - depth(other),
  )[0]
}

/** Whether a unit, or one above it, serves a scope that is meant. */
export function servesOn(
  organisation: Organisation,
  unitId: string,
  covers: (path: string) => boolean,
  day: string,
  filedIn: FiledIn,
): boolean {
  const { units } = organisationOn(organisation, day)
  return [unitId, ...unitsAbove(units, unitId)].some((id) => {
    const unit = recordsById(units).get(id)
    return unit !== undefined && isUnit(unit) && scopesServed(unit, filedIn).some(covers)
  })
}

/** Whether a unit is there for a scope. For the organisation as a whole every unit is. */
export function servesDomainOn(
  organisation: Organisation,
  unitId: string,
  path: string,
  day: string,
  filedIn: FiledIn,
): boolean {
  return !isServable(path) || servesOn(organisation, unitId, (served) => served === path, day, filedIn)
}

export function ruleRole(rules: readonly OperatingRule[], kind: OperatingRuleKind): string | undefined {
  return rules.find(({ id }) => id === kind)?.role
}

/** Who owns a domain, by the unit that speaks for it. */
export function domainOwnerOn(
  organisation: Organisation,
  rules: readonly OperatingRule[],
  path: string,
  day: string,
  filedIn: FiledIn,
): { readonly unitId?: string; readonly owners: readonly Holder[] } {
  const unit = servingUnitFiledHighest(organisation, path, day, filedIn)
  if (!unit) return { owners: [] }
  const role = ruleRole(rules, 'domainOwner')
  return { unitId: unit.id, owners: role === undefined ? [] : holdersIn(organisation, role, unit.id, day) }
}
