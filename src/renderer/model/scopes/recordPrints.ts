import { fingerprint } from '#shared/files/fingerprint.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { readOnce } from '#shared/readOnce.ts'

import { SCOPE_RECORD, ownFields, recordsChanged } from '../differences/recordsChanged.ts'
import { listOfKind } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { type Diagram, fromDiagram } from '../kinds/workingBoard.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import type { TouchedRecords } from './pendingSteps.ts'

/** The records that differ, each with its print as it stood before. */
export function touchedSince(before: Model, after: Model): TouchedRecords {
  return Object.fromEntries(
    recordsChanged(before, after).map((record) => [recordKey(record), printOf(before, record)]),
  )
}

/** Tells whether a record still stands as it did; null where it is not there. */
export function printOf(model: Model, { kind, id }: RecordReference): string | null {
  if (kind === SCOPE_RECORD.kind) return fingerprint([stableJson(ownFields(model))])
  const list = listOfKind(kind)
  const record = list && recordsIn(model, list).by.get(id)
  if (!record) return null
  return list === 'diagrams' ? printOfBoard(record as Diagram) : printOfRecord(record)
}

// Asked for at every step, and a large board takes longer to print than to change.
const printOfRecord = readOnce((record: object) => fingerprint([stableJson(record)]))
/** The rows of a board are maps, of which JSON would print nothing. */
const printOfBoard = readOnce((board: Diagram) => printOfRecord(fromDiagram(board)))

export function recordKey({ kind, id }: RecordReference): string {
  return `${kind}:${id}`
}

export function recordNamedBy(key: string): RecordReference {
  const end = key.indexOf(':')
  return { kind: key.slice(0, end), id: key.slice(end + 1) }
}
