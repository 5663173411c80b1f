import { byName } from '#shared/order.ts'

import type { UnitElement } from '../kinds/organisation.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { movedTo } from '../lists/movedTo.ts'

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

type Listed = Pick<Ordered, 'order'> & { readonly id: string }
type Placed = Required<Listed>

/** The places that change once records stand in this order; they count from 1. */
export function placesAnew(list: readonly Listed[]): readonly Placed[] {
  return list.flatMap(({ id, order }, at) => (order === at + 1 ? [] : { id, order: at + 1 }))
}

/** The places that change when one of the records moves. */
export function renumbered(list: readonly Listed[], at: number, to: number): readonly Placed[] {
  const place = Math.min(Math.max(Math.trunc(to), 0), list.length - 1)
  return list[at] && place !== at ? placesAnew(movedTo(list, at, place)) : []
}
