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

const listed = new WeakMap<
  ReadonlyMap<string, unknown>,
  { order: readonly string[]; rows: readonly unknown[] }
>()

/** The very same list while neither changes: whatever was worked out of it then still holds. */
export function unindex<R>(by: ReadonlyMap<string, R>, order: readonly string[]): readonly R[] {
  const known = listed.get(by)
  if (known?.order === order) return known.rows as readonly R[]
  const rows = order.flatMap((id) => {
    const record = by.get(id)
    return record === undefined ? [] : [record]
  })
  listed.set(by, { order, rows })
  return rows
}

export function byIds<R extends { readonly id: string }>(by: ReadonlyMap<string, R>): R[] {
  return [...by.values()].toSorted((one, other) => byId(one.id, other.id))
}
