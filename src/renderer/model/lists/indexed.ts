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
