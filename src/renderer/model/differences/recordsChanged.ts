import { KINDS, RECORD_LIST_NAMES, type RecordListName } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'

/** Stands for what a scope says of itself, beside its records and pictures. */
export const SCOPE_RECORD: RecordReference = Object.freeze({ kind: 'scope', id: '' })

/** The records in which two models differ, the scope's own last. A reorder alone counts as a change of the scope. */
export function recordsChanged(before: Model, after: Model): RecordReference[] {
  if (before === after) return []

  const records = RECORD_LIST_NAMES.flatMap((list) => changedIn(list, before, after))
  const isScopeChanged =
    !same(ownFields(before), ownFields(after)) || (records.length === 0 && !same(before.order, after.order))
  return isScopeChanged ? [...records, SCOPE_RECORD] : records
}

function changedIn(list: RecordListName, before: Model, after: Model): RecordReference[] {
  const was = recordsIn(before, list).by
  const is = recordsIn(after, list).by
  if (was === is) return []

  return [...new Set([...is.keys(), ...was.keys()])]
    .filter((id) => !same(was.get(id), is.get(id)))
    .map((id) => ({ kind: KINDS[list].kind, id }))
}

const NOT_OWN = new Set<string>([...RECORD_LIST_NAMES, 'order', 'unread'])

export function ownFields(model: Model): object {
  return Object.fromEntries(Object.entries(model).filter(([field]) => !NOT_OWN.has(field)))
}
