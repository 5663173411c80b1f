import { byId } from '#shared/order.ts'

/** Records by id, with the order in which they stand. */
export interface Rows<R> {
  readonly by: ReadonlyMap<string, R>
  readonly order: readonly string[]
}

/** Of two rows with one id the later is kept, in the place of the earlier. */
export function index<R>(rows: readonly R[], idOf: (row: R) => string): Rows<R> {
  const by = new Map(rows.map((row) => [idOf(row), row]))
  return { by, order: [...by.keys()] }
}

export function unindex<R>(by: ReadonlyMap<string, R>, order: readonly string[]): R[] {
  return order.flatMap((id) => {
    const record = by.get(id)
    return record === undefined ? [] : [record]
  })
}

export function byIds<R extends { readonly id: string }>(by: ReadonlyMap<string, R>): R[] {
  return [...by.values()].toSorted((one, other) => byId(one.id, other.id))
}

/** A few ids as they stand in their list. */
export function inOrder(ids: readonly string[], order: readonly string[]): string[] {
  const places = placesIn(ids, order)
  return ids.toSorted((one, other) => (places.get(one) ?? 0) - (places.get(other) ?? 0))
}

/** Up to here a search for each id is faster than one walk through the whole list. */
const FEW = 16

/** Where each of the ids stands in its list. */
export function placesIn(ids: readonly string[], order: readonly string[]): ReadonlyMap<string, number> {
  if (ids.length <= FEW) return new Map(ids.map((id) => [id, order.indexOf(id)]))
  const asked = new Set(ids)
  const places = new Map<string, number>()
  order.forEach((id, at) => asked.has(id) && places.set(id, at))
  return places
}

export function without(order: readonly string[], ids: ReadonlySet<string>): readonly string[] {
  if (ids.size > FEW) return order.filter((id) => !ids.has(id))
  return [...ids].reduce((left, id) => left.toSpliced(left.indexOf(id), 1), order)
}
