import type { RecordReference } from '#renderer/model/lists/recordReference.ts'

export function sameRecord(one: RecordReference, other: RecordReference): boolean {
  return one.kind === other.kind && one.id === other.id
}
