import type { Change } from '#renderer/model/differences/change.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'

/** The most entries that are listed for one record. */
export const RECORD_CHANGES_SHOWN = 20

/** How a line is told that is no interface between applications. */
export const ROW_KEYS = {
  added: 'change.rowAdded',
  removed: 'change.rowRemoved',
  changed: 'change.rowChanged',
} as const satisfies { readonly [Kind in Change['kind']]: string }

/** Whether a change is one of the record. What comes to a view and moves on it is the view's. */
export function aboutRecord(
  { what, id, onId }: Pick<Change, 'id' | 'onId' | 'what'>,
  about: RecordReference,
): boolean {
  if (about.kind !== 'diagram') return what === about.kind && id === about.id
  if (what === 'membership') return onId === about.id
  return id === about.id && (what === 'diagram' || what === 'geometry')
}
