import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { managersOf } from '#renderer/model/organisation/managers.ts'
import { isServable, type TypeLink, typeLinkOf } from '#renderer/model/organisation/servedScopes.ts'
import { domainOwnerOn, ruleRole, servingUnits } from '#renderer/model/organisation/servingUnits.ts'
import { filedInBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

import { type ScopeWords, servingChoicesOf } from './servingChoices.ts'

/** Which units serve a scope, and how that fits what the scope says of itself. */
export interface ServedByView {
  readonly rows: readonly ServingRow[]
  readonly type: {
    readonly unitTypeId?: string | undefined
    readonly name?: string | undefined
    readonly link: TypeLink
    readonly servingTypes: readonly string[]
  }
  /** How many serve it only because a unit above them does. */
  readonly through: number
  readonly choices: readonly GroupedPickerOption[]
  readonly owner?: {
    readonly role: string
    readonly people: readonly string[]
    readonly unit?: string | undefined
  }
}

interface ServingRow {
  readonly id: string
  readonly name: string
  readonly type: string
  readonly filedIn: string
  /** Persons of the register, by id. */
  readonly managers: readonly string[]
}

/** Nothing where no unit can serve the scope, or there are none. */
export function servedByOf(
  index: TreeIndex,
  path: string,
  day: string,
  words: ScopeWords,
): ServedByView | undefined {
  const organisation = index.organisation()
  const { units, unitTypes, roles } = organisation
  if (!isServable(path) || units.length + unitTypes.length === 0) return undefined

  const filedIn = filedInBy(index)
  const names = new Map(unitTypes.map(({ id, name }) => [id, name]))
  const serving = servingUnits(organisation, path, day, filedIn)
  const types = [...new Set(serving.units.flatMap(({ unitTypeId }) => unitTypeId ?? []))]
  const unitTypeId = index.scopeTypes().get(path)
  const { operatingRules } = index.operatingModel()
  const owning = ruleRole(operatingRules, 'domainOwner')
  const owner = domainOwnerOn(organisation, operatingRules, path, day, filedIn)

  return {
    rows: serving.units.map((unit) => ({
      id: unit.id,
      name: unit.name,
      type: names.get(unit.unitTypeId ?? '') ?? '',
      filedIn: filedIn(unit.id) ?? '',
      managers: managersOf(organisation, unit.id, day)
        .filter(({ unitId }) => unitId === unit.id)
        .map(({ person }) => person),
    })),
    type: {
      unitTypeId,
      name: unitTypeId && names.get(unitTypeId),
      link: typeLinkOf(unitTypeId === undefined ? {} : { unitTypeId }, types, (id) => names.has(id)),
      servingTypes: types.map((id) => names.get(id) ?? id),
    },
    through: serving.through.length,
    choices: servingChoicesOf(index, path, day, words),
    ...(owning !== undefined && {
      owner: {
        role: roles.find(({ id }) => id === owning)?.name ?? owning,
        people: owner.owners.map(({ person }) => person),
        unit: units.find(({ id }) => id === owner.unitId)?.name,
      },
    }),
  }
}
