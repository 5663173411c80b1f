import { numberIn, sequenceKey } from '../transactions/shelfKeys.ts'
import { type KeptShelves, type KeptTransaction, type SourceMeta, metaOf, putMeta } from './keptShelves.ts'

/** How many writes back a reader of the index can still be told what changed. */
const LINES_KEPT = 1000

/** Tells the readers of the index which scopes a write has changed or removed, in that same write. */
export async function indexChanged(
  tx: KeptTransaction,
  changed: readonly string[],
  removed: readonly string[] = [],
): Promise<void> {
  const meta = await metaOf(tx)
  const indexSeq = meta.indexSeq + 1
  tx.put('indexLog', sequenceKey(indexSeq), { changed, removed })
  if (indexSeq > LINES_KEPT) tx.deleteRange('indexLog', { below: sequenceKey(indexSeq - LINES_KEPT + 1) })
  putMeta(tx, { ...meta, indexSeq })
}

export function indexRevision({ nonce, indexSeq }: SourceMeta): string {
  return `${nonce}.${indexSeq}`
}

/** What was written since a revision; nothing where it is not of this store, or older than the log. */
export async function linesSince(tx: KeptTransaction, meta: SourceMeta, revision: string) {
  const match = /^(.+)\.(\d+)$/.exec(revision)
  const seq = Number(match?.[2])
  if (match?.[1] !== meta.nonce || seq > meta.indexSeq) return undefined

  return linesAfter(tx, 'indexLog', seq, meta.indexSeq)
}

/** The lines of a log after one of them up to the newest; nothing where some are gone. */
export async function linesAfter<Log extends 'indexLog' | 'peopleLog'>(
  tx: KeptTransaction,
  log: Log,
  seq: number,
  newest: number,
): Promise<readonly KeptShelves[Log][] | undefined> {
  const lines = await tx.range(log, { from: sequenceKey(seq + 1) })
  const isWhole =
    lines.length === newest - seq && lines.every(({ key }, at) => numberIn(key) === seq + 1 + at)
  return isWhole ? lines.map(({ value }) => value) : undefined
}
