import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'

import { type KeptEntry, type KeptScope, type KeptTransaction, metaOf, putMeta } from '../kept/keptShelves.ts'
import { readState } from '../kept/storedContent.ts'
import { keyOf } from '../transactions/shelfKeys.ts'
import { keepEntryState } from './entryState.ts'
import { historyNamed } from './namedPictures.ts'

export interface Closing {
  readonly by: string
  readonly subject?: string
  readonly moved?: { readonly from: string; readonly to: string }
  /** The stored content of a scope that does not read, kept as it was found. */
  readonly unread?: unknown
}

/** Closes a scope's open history entry, with its whole state as it now stands in the transaction. */
export async function closeEntry(
  tx: KeptTransaction,
  { pending, ...scope }: KeptScope,
  { by, subject, moved, unread }: Closing,
): Promise<KeptEntry> {
  if (!pending) throw new Error('an entry was closed on a scope with none open')

  const meta = await metaOf(tx)
  const seq = meta.entrySeq + 1
  putMeta(tx, { ...meta, entrySeq: seq })

  const entry: KeptEntry = {
    seq,
    scope: scope.id,
    at: pending.at,
    by,
    ...(subject !== undefined && { subject }),
    labels: [],
    records: pending.records,
    ...(moved && { moved }),
    ...(unread !== undefined && { unread: true }),
  }
  tx.put('entries', keyOf(scope.id, seq), entry)

  const state = await readState(tx, scope)
  const before = await keepEntryState(tx, scope.id, seq, state, unread)
  const pictures = picturesOf(state)
  if (!before || !same(pictures, picturesOf(before))) await historyNamed(tx, scope.id, pictures)

  tx.put('scopes', scope.id, scope)
  return entry
}

/** The pictures that a past state shows: those of its library and the rendered ones of its drawings. */
function picturesOf({ images, model }: ScopeState): string[] {
  return [...images.map(({ contentAddress }) => contentAddress), ...drawingPictureAddresses(model.diagrams)]
}
