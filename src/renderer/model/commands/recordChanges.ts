import { given } from '#shared/given.ts'

import { KINDS, type RecordListName } from '../kinds/recordLists.ts'
import type { ListOrders, Model, WorkingRecords } from '../kinds/workingModel.ts'
import { withRecord } from '../lists/changedMap.ts'
import { type Rows, without } from '../lists/indexed.ts'
import { same } from '../lists/sameData.ts'

/** The fields to change; one that is named without a value is cleared. */
export type Patch<R> = { readonly [K in keyof R]?: R[K] | undefined }

/** A record whose id is held keeps its place; a new one stands at the place given, else last. */
export function put<R>(
  by: ReadonlyMap<string, R>,
  order: readonly string[],
  id: string,
  record: R,
  at: number = order.length,
): Rows<R> {
  return {
    by: withRecord(by, id, record),
    order: by.has(id) ? order : order.toSpliced(at, 0, id),
  }
}

export function drop<R>(by: ReadonlyMap<string, R>, order: readonly string[], id: string): Rows<R> {
  return dropAll({ by, order }, [id])
}

export function dropAll<R>({ by, order }: Rows<R>, ids: readonly string[]): Rows<R> {
  const gone = new Set(ids.filter((id) => by.has(id)))
  const records = [...gone].reduce((map, id) => withRecord(map, id, undefined), by)
  return { by: records, order: without(order, gone) }
}

/**
 * The changed record with the patch that undoes the change; the very same record when nothing changed. What the patch
 * only repeats is left out of the undoing one, which would otherwise take back what others have changed since.
 */
export function patched<R extends object>(
  record: R,
  patch: Patch<R>,
): { readonly record: R; readonly inverse: Patch<R> } {
  const held = new Map(Object.entries(record))
  const changes = Object.entries(patch).filter(([field, value]) => !same(value, held.get(field)))
  const inverse = Object.fromEntries(changes.map(([field]) => [field, held.get(field)])) as Patch<R>
  if (changes.length === 0) return { record, inverse }
  return { record: given({ ...record, ...Object.fromEntries(changes) }) as R, inverse }
}

/**
 * The patch that turns one record into the other. It names only what differs, so that undoing it leaves alone
 * what others have changed since.
 */
export function replacement<R extends object>(held: R, wanted: R): Patch<R> {
  const before = new Map(Object.entries(held))
  const after = new Map(Object.entries(wanted))
  const fields = [...new Set([...before.keys(), ...after.keys()])]
  return Object.fromEntries(
    fields
      .filter((field) => !same(before.get(field), after.get(field)))
      .map((field) => [field, after.get(field)]),
  ) as Patch<R>
}

export function withOrder(model: Model, list: RecordListName, order: readonly string[]): ListOrders {
  return model.order[list] === order ? model.order : { ...model.order, [list]: order }
}

/** An optional list goes with its last record. */
export function withRows<L extends RecordListName>(
  model: Model,
  list: L,
  { by, order }: Rows<WorkingRecords[L]>,
): Model {
  const next = { ...model, [list]: by, order: withOrder(model, list, order) }
  if (order.length > 0 || !KINDS[list].absentWhenEmpty) return next
  const { [list]: _empty, ...rest } = next
  return rest as unknown as Model
}
