import { byName } from '#shared/order.ts'

import type { UnitElement } from '../kinds/organisation.ts'
import type { UnitType } from '../kinds/unitType.ts'

interface Ordered {
  readonly name: string
  readonly order?: number
}

/** In the places that people gave them; what has none comes after, by name. */
function byOrderThenName(one: Ordered, other: Ordered): number {
  const { order: first = Number.MAX_SAFE_INTEGER } = one
  const { order: second = Number.MAX_SAFE_INTEGER } = other
  return first - second || byName(one.name, other.name)
}

export function inOwnOrder<R extends Ordered>(records: readonly R[]): R[] {
  return records.toSorted(byOrderThenName)
}

/** The place of each unit type among them all, by id. */
export function unitTypeRank(types: readonly UnitType[]): ReadonlyMap<string, number> {
  return new Map(inOwnOrder(types).map(({ id }, rank) => [id, rank]))
}

/** Units by the rank of their type, then in their own order; those of no known type come last. */
export function compareUnits(rank: ReadonlyMap<string, number>) {
  const rankOf = ({ unitTypeId = '' }: UnitElement) => rank.get(unitTypeId) ?? rank.size
  return (one: UnitElement, other: UnitElement) => rankOf(one) - rankOf(other) || byOrderThenName(one, other)
}

/** The records whose place changes when one of them moves; places count from 1. */
export function renumbered<R extends Pick<Ordered, 'order'> & { readonly id: string }>(
  list: readonly R[],
  at: number,
  to: number,
): { readonly id: string; readonly order: number }[] {
  const moving = list[at]
  const place = Math.min(Math.max(Math.trunc(to), 0), list.length - 1)
  if (!moving || place === at) return []
  return list
    .toSpliced(at, 1)
    .toSpliced(place, 0, moving)
    .map(({ id, order: before }, index) => ({ id, before, order: index + 1 }))
    .filter(({ before, order }) => before !== order)
    .map(({ id, order }) => ({ id, order }))
}
