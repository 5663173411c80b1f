/*
 * Puts a reference to a record in place of the selection, as insertReferable writes it, and
 * answers a new state with a bare caret where that function sets it.
 */
import type { Referable } from '#renderer/model/references/referables.ts'
import { insertReferable } from '#renderer/records/references/insertReferable.ts'

import type { TextState } from '../writing/textState.ts'

/** Writes a reference over the selection. */
export function withReferable({ text, start, end }: TextState, referable: Referable): TextState {
  const written = insertReferable(text, start, end, referable)
  return { text: written.text, start: written.caret, end: written.caret }
}
