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

type Listed = Pick<Ordered, 'order'> & { readonly id: string }
type Placed = Required<Listed>

/**
 * The places that change when a record moves in a list: its own alone, between those beside it, so that two people can
 * each move another one. Where some have none, or lie too close for that, all others are numbered as they stand.
 */
export function renumbered(list: readonly Listed[], at: number, to: number): readonly Placed[] {
  const moving = list[at]
  const place = Math.min(Math.max(Math.trunc(to), 0), list.length - 1)
  if (!moving || place === at) return []

  const placed = hasRoom(list) ? list : list.map(({ id }, index) => ({ id, order: index + 1 }))
  const others = placed.toSpliced(at, 1)
  const [before, after] = [others[place - 1]?.order, others[place]?.order]
  const order = ((before ?? after! - 1) + (after ?? before! + 1)) / 2
  const first = placed.filter((each, index) => index !== at && each.order !== list[index]!.order)
  return [{ id: moving.id, order }, ...first]
}

const LEAST_ROOM = 1e-6

const hasRoom = (list: readonly Listed[]): list is readonly Placed[] =>
  list.every(
    ({ order }, at) => order !== undefined && !(order - (list[at - 1]?.order ?? -Infinity) < LEAST_ROOM),
  )
