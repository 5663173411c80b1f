import { fingerprint } from '#shared/files/fingerprint.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { readOnce } from '#shared/readOnce.ts'

import { writeSet } from '../allCommands/writeSet.ts'
import { SCOPE_RECORD, ownFields, recordsChanged } from '../differences/recordsChanged.ts'
import { listOfKind } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { type Diagram, fromDiagram } from '../kinds/workingBoard.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import type { TouchedRecords } from './heldSteps.ts'
import type { Step } from './scopeSteps.ts'

/**
 * The records that the steps changed, each with its print as it stood before. One that they left as it was counts too:
 * put back on the work of others, they would state it anew.
 */
export function touchedSince(before: Model, after: Model, steps: readonly Step[]): TouchedRecords {
  const claimed = steps
    .flatMap(({ command }) => [...writeSet(command)])
    .flatMap((key) => recordClaimed(key) ?? [])
  return Object.fromEntries(
    [...claimed, ...recordsChanged(before, after)].map((record) => [
      recordKey(record),
      printOf(before, record),
    ]),
  )
}

function recordClaimed(key: string): RecordReference | undefined {
  const [kind = '', ...rest] = key.split('/')
  if (kind === 'project') return SCOPE_RECORD
  if (!listOfKind(kind)) return undefined
  // The key of a mark may name scopes by their path.
  return { kind, id: kind === 'checkMark' ? rest.join('/') : (rest[0] ?? '') }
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
