import { useCallback } from 'react'

import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'

import type { RecordChangesAccess, RecordListing } from './recordChanges.ts'

/** What the history has of the record; nothing until it has answered, and where it does not. */
export function useEntries(
  access: RecordChangesAccess,
  { kind, id }: RecordReference,
  scope: string,
): RecordListing | undefined {
  return useAnswer(useCallback(() => access.entriesOf({ kind, id }, scope), [access, kind, id, scope])).answer
}
