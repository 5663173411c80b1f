import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** How the organisation is designed: its unit types, roles and responsibilities, and who owns what. */
export type OperatingModel = Pick<
  ReturnType<TreeIndex['operatingModel']>,
  'operatingRules' | 'responsibilities' | 'roles' | 'unitTypes'
>

export type OperatingKind = OperatingItem['kind']

/** A record of the operating model with what it is. */
export type OperatingItem =
  | { readonly kind: 'unitType'; readonly item: UnitType }
  | { readonly kind: 'role'; readonly item: Role }
  | { readonly kind: 'responsibility'; readonly item: Responsibility }

export const LIST_OF = {
  unitType: 'unitTypes',
  role: 'roles',
  responsibility: 'responsibilities',
} as const satisfies Readonly<Record<OperatingKind, keyof OperatingModel>>

export function operatingModelIn({
  unitTypes = [],
  roles = [],
  responsibilities = [],
  operatingRules = [],
}: Pick<StoredModel, keyof OperatingModel>): OperatingModel {
  return { unitTypes, roles, responsibilities, operatingRules }
}

/** All records of an operating model or a library: its unit types, then its roles, then its responsibilities. */
export function itemsOf<Type, Role, Responsibility>({
  unitTypes,
  roles,
  responsibilities,
}: {
  readonly unitTypes: readonly Type[]
  readonly roles: readonly Role[]
  readonly responsibilities: readonly Responsibility[]
}) {
  return [
    ...unitTypes.map((item) => ({ kind: 'unitType', item }) as const),
    ...roles.map((item) => ({ kind: 'role', item }) as const),
    ...responsibilities.map((item) => ({ kind: 'responsibility', item }) as const),
  ]
}

/** No two records of the operating model have one id, whatever their kinds. */
export function itemOf(model: OperatingModel, id: string | undefined): OperatingItem | undefined {
  if (id === undefined) return undefined
  const unitType = model.unitTypes.find((each) => each.id === id)
  if (unitType) return { kind: 'unitType', item: unitType }
  const role = model.roles.find((each) => each.id === id)
  if (role) return { kind: 'role', item: role }
  const responsibility = model.responsibilities.find((each) => each.id === id)
  return responsibility && { kind: 'responsibility', item: responsibility }
}

/** The name of a record; its id once it is gone. */
export function nameIn(records: readonly { readonly id: string; readonly name: string }[], id: string) {
  return records.find((record) => record.id === id)?.name ?? id
}
