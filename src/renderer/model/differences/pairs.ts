import { byId } from '#shared/order.ts'

import { index } from '../lists/indexed.ts'

/** A row as it was and as it is, as far as either side holds it. */
export interface Pair<R> {
  readonly id: string
  readonly was: R | undefined
  readonly is: R | undefined
}

/** The rows of two lists side by side, in the order of their ids. */
export function pairs<R>(
  before: readonly R[] | undefined,
  after: readonly R[] | undefined,
  idOf: (row: R) => string,
): Pair<R>[] {
  const was = index(before ?? [], idOf).by
  const is = index(after ?? [], idOf).by
  return [...new Set([...was.keys(), ...is.keys()])]
    .toSorted(byId)
    .map((id) => ({ id, was: was.get(id), is: is.get(id) }))
}

/** The rows of two lists side by side, in the order of their ids. */
export function pairsById<R extends { readonly id: string }>(
  before?: readonly R[],
  after?: readonly R[],
): Pair<R>[] {
  return pairs(before, after, ({ id }) => id)
}
