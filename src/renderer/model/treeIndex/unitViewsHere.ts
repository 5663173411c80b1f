import { isStandIn } from '../elements/standIns.ts'
import type { UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isWithinScope } from '../kinds/scopePaths.ts'
import { unitNames } from '../organisation/unitNames.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'
import type { OrganisationAt } from './organisationAt.ts'
import { organisationHere } from './organisationHere.ts'
import { type TreeIndex, type UnitPlan, unitPlansOf } from './treeIndex.ts'

/** What the views of one scope ask about units, and about all that these own. */
export interface UnitViews {
  readonly at: OrganisationAt
  /** Whether a unit belongs to the views of the scope: it is kept in it or below, or serves it or one below. */
  includes(unit: Pick<UnitElement, 'id' | 'scopes'>): boolean
  /** The scope that defines an element. */
  scopeOf(id: string): string | undefined
  heldHere(id: string): boolean
  /** Units of one name say in it what they stand in. */
  name(id: string): string
  outside(id: string): boolean
  /** The plans that bring a unit in and take it away; of several the first. */
  plansOf(unitId: string): UnitPlans
}

type UnitPlans = { readonly [Role in UnitPlan['role']]?: UnitPlan['plan'] }

export function unitViewsHere(index: TreeIndex, scope: string, model: IndexedModel): UnitViews {
  const at = organisationHere(index, scope, model)
  const held = recordsById(model.elements)
  const names = unitNames(at.organisation.units)
  const heldHere = (id: string) => {
    const element = held.get(id)
    return element !== undefined && !isStandIn(element)
  }

  const plans = new Map<string, UnitPlans>()
  const elsewhere = index.unitPlans().filter((planned) => planned.scope !== scope)
  for (const { unitId, role, plan } of [...elsewhere, ...unitPlansOf({ path: scope, model })]) {
    plans.set(unitId, { [role]: plan, ...plans.get(unitId) })
  }

  return {
    at,
    includes: belongsTo(scope, at),
    scopeOf: (id) => (heldHere(id) ? scope : (at.unitAt(id)?.scope ?? index.lookup(id)?.master)),
    heldHere,
    name: (id) => names.get(id) ?? held.get(id)?.name ?? index.lookup(id)?.name ?? id,
    outside: (id) => held.get(id)?.outside || (!heldHere(id) && index.lookup(id)?.outside) || false,
    plansOf: (unitId) => plans.get(unitId) ?? {},
  }
}

/** Tells whether a unit belongs to the views of a scope. */
export function belongsTo(scope: string, at: OrganisationAt): UnitViews['includes'] {
  return ({ id, scopes = [] }) => {
    const filed = at.unitAt(id)?.scope
    return [...scopes, ...(filed === undefined ? [] : [filed])].some((path) => isWithinScope(path, scope))
  }
}
