import { given } from '#shared/given.ts'

import { KINDS, type RecordListName } from '../kinds/recordLists.ts'
import { type Model, recordMap, type WorkingRecords } from '../kinds/workingModel.ts'
import { withRecord } from '../lists/changedMap.ts'
import { same } from '../lists/sameData.ts'
import { withId, withoutIds } from './stepOrders.ts'

/** The fields to change; one that is named without a value is cleared. */
export type Patch<R> = { readonly [K in keyof R]?: R[K] | undefined }

/** A record whose id is held keeps its place; a new one stands at the place given, else last. */
export function withRow<L extends RecordListName>(
  model: Model,
  list: L,
  id: string,
  record: WorkingRecords[L],
  at?: number,
): Model {
  const held = recordMap(model, list)
  const isHeld = held.has(id)
  const next = { ...model, [list]: withRecord(held, id, record) }
  if (isHeld) return next
  return { ...next, order: withId(model.order, list, id, at) }
}

/** An optional list goes with its last record. */
export function withoutRows(model: Model, list: RecordListName, ids: readonly string[]): Model {
  const held: ReadonlyMap<string, unknown> = recordMap(model, list)
  const gone = ids.filter((id) => held.has(id))
  if (gone.length === 0) return model
  const by = gone.reduce((map, id) => withRecord(map, id, undefined), held)
  const next = { ...model, [list]: by, order: withoutIds(model.order, list, gone) }
  if (by.size > 0 || !KINDS[list].absentWhenEmpty) return next
  const { [list]: _empty, ...rest } = next
  return rest as unknown as Model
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
