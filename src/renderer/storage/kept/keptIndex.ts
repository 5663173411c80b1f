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
      const lines = await linesSince(tx, meta, revision)
      if (!lines) return undefined

      const kept: KeptScope[] = []
      for (const id of new Set(lines.flatMap(({ changed }) => changed))) {
        const scope = await tx.get('scopes', id)
        if (scope) kept.push(scope)
      }
      const removed = new Set(lines.flatMap((line) => line.removed))
      for (const { id } of kept) removed.delete(id)
      return { revision: indexRevision(meta), changed: await indexed(tx, kept), removed: [...removed] }
    })
  }
}

async function indexed(tx: KeptTransaction, scopes: readonly KeptScope[]): Promise<IndexedScope[]> {
  const entries: IndexedScope[] = []
  for (const scope of scopes) {
    const { id, address, says } = scope
    const { content } = await readModel(tx, scope)
    entries.push({
      id,
      address,
      ...(says.unitTypeId !== undefined && { unitTypeId: says.unitTypeId }),
      model: indexedModel(content.model),
    })
  }
  return entries
}
