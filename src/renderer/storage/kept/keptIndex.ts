/*
 * Answers readers of the index, either with every scope that reads or with what changed since a
 * revision they hold. The revision joins the store's nonce to the number of the last log line, and
 * each answer takes it in the same transaction as the scopes, so the two belong together. A reader
 * who gets undefined has to read everything again.
 */
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type {
  IndexChanges,
  IndexRepository,
  IndexedScope,
} from '#renderer/model/repositories/repositories.ts'

import { indexRevision, linesSince } from './indexLog.ts'
import { type KeptScope, type KeptTransaction, keptScopesIn, metaOf } from './keptShelves.ts'
import type { Source } from './source.ts'
import { readModel } from './storedContent.ts'

export class KeptIndex implements IndexRepository {
  readonly id: string
  readonly #source: Source

  constructor(source: Source) {
    this.id = source.id
    this.#source = source
  }

  read(): Promise<{ readonly revision: string; readonly scopes: readonly IndexedScope[] }> {
    return this.#source.read(async (tx) => {
      const revision = indexRevision(await metaOf(tx))
      return { revision, scopes: await indexed(tx, await keptScopesIn(tx)) }
    })
  }

  since(revision: string): Promise<IndexChanges | undefined> {
    return this.#source.read(async (tx) => {
      const meta = await metaOf(tx)
      // A reader who is up to date gets an empty list here, not undefined, and so an answer
      // without changes.
      const lines = await linesSince(tx, meta, revision)
      if (!lines) return undefined

      // The log holds ids only. A scope that was changed five times is read once, as it is now.
      const ids = new Set(lines.flatMap(({ changed }) => changed))
      const scopes = await Promise.all([...ids].map((id) => tx.get('scopes', id)))
      const kept = scopes.filter((scope) => scope !== undefined)
      // Starts with every id that was touched and then drops those that still read. If a and b
      // were changed, c was removed and b does not read, the answer is changed a and removed b and
      // c. An id that was removed and is there again counts as changed.
      const removed = new Set([...ids, ...lines.flatMap((line) => line.removed)])
      const changed = await indexed(tx, kept)
      for (const { id } of changed) removed.delete(id)
      return { revision: indexRevision(meta), changed, removed: [...removed] }
    })
  }
}

/**
 * Without those that would not read: as empty scopes they would make others seem broken. All are asked for at once, since
 * waiting for each in turn takes several times as long.
 */
async function indexed(tx: KeptTransaction, scopes: readonly KeptScope[]): Promise<IndexedScope[]> {
  const read = await Promise.all(
    scopes.map(async (scope): Promise<IndexedScope | undefined> => {
      const { id, address, says } = scope
      const { content, unreadable } = await readModel(tx, scope)
      if (unreadable) return undefined
      return {
        id,
        address,
        ...(says.unitTypeId !== undefined && { unitTypeId: says.unitTypeId }),
        model: indexedModel(content.model),
      }
    }),
  )
  return read.filter((scope) => scope !== undefined)
}
