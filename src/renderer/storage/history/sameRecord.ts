/*
 * Two references mean one record when kind and id both agree.
 */
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'

export function sameRecord(one: RecordReference, other: RecordReference): boolean {
  return one.kind === other.kind && one.id === other.id
}
