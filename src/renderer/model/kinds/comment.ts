import type { PickedPerson } from './personReference.ts'
import type { RecordReference } from './recordReference.ts'

/** A message in the thread about a record of the same scope. */
export interface Comment {
  readonly id: string
  readonly about: RecordReference
  readonly by: PickedPerson
  /** The time of writing, as ISO text. */
  readonly at: string
  /** Markdown; empty once removed. */
  readonly body: string
  readonly replyTo?: string
  readonly edited?: string
  /** A removed comment stays in its thread. */
  readonly removed?: { readonly at: string; readonly by: PickedPerson }
  /** What wrote it on the person's behalf. */
  readonly via?: string
  /** The record from which it was carried along. */
  readonly from?: RecordReference & { readonly scope?: string }
}
