import { isScopeKind, type ScopeKind } from '#renderer/model/kinds/scopeKinds.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { countScopeKinds, countScopeTypes } from '#renderer/model/treeIndex/scopeTree.ts'
import { SCOPE_KIND_COUNT, SCOPE_KIND_LABEL } from '#renderer/records/scopeFields/scopeTypeWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

type UnitTypes = readonly Pick<UnitType, 'id' | 'name'>[]

/** What a scope is: a type of unit, or a kind of scope. */
export function typeWord(home: ScopeSummary, unitTypes: UnitTypes, t: Translate): string {
  const { kind, unitTypeId } = home
  if (unitTypeId !== undefined) return nameOf(unitTypeId, unitTypes, t)
  return t(SCOPE_KIND_LABEL[isScopeKind(kind) ? kind : kindMeant(home)])
}

function kindMeant({ path, diagrams }: ScopeSummary): ScopeKind {
  if (path === ROOT_SCOPE) return 'organisation'
  return diagrams > 0 ? 'landscape' : 'domain'
}

/** How many scopes below are of each type. */
export function typeLines(home: ScopeSummary, unitTypes: UnitTypes, t: Translate): readonly string[] {
  return [
    ...countScopeTypes(home).map(({ unitTypeId, count }) =>
      t('org.typedCount', { count, type: nameOf(unitTypeId, unitTypes, t) }),
    ),
    ...countScopeKinds(home).map(({ kind, count }) => plural(t, SCOPE_KIND_COUNT[kind ?? 'none'], count)),
  ]
}

const nameOf = (id: string, unitTypes: UnitTypes, t: Translate) =>
  unitTypes.find((type) => type.id === id)?.name ?? t('org.typeGoneBadge')
