import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type {
  IndexChanges,
  IndexedScope,
  IndexRepository,
} from '#renderer/model/repositories/repositories.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { Lru } from '../handles/recentlyUsed.ts'
import type { FolderScopes } from './folderScopes.ts'

const KEPT = 32

/** A print of each scope's part of the index, by its identity. */
type Parts = ReadonlyMap<string, string>

export class FolderIndex implements IndexRepository {
  readonly id = 'folder'
  readonly #tree: FolderScopes
  /** The last answers by their revision: a folder keeps no log of what changed. */
  readonly #answered = new Lru<string, Parts>(KEPT)
  /** To print the models of a large organisation takes longer than to read the one that changed. */
  readonly #prints = new WeakMap<IndexedModel, string>()

  constructor(tree: FolderScopes) {
    this.#tree = tree
  }

  async read(): Promise<{ readonly revision: string; readonly scopes: readonly IndexedScope[] }> {
    const { nodes } = await this.#tree.walk()
    const models = await this.#tree.models()
    const scopes = nodes.flatMap(({ id, address, summary, unread }): IndexedScope[] => {
      // An organisation whose header does not read is no empty one.
      const isEmpty = summary.unnamed && !unread
      const model = models.get(address) ?? (isEmpty ? { elements: [], relations: [] } : undefined)
      const { unitTypeId } = summary
      return model ? [{ id, address, ...(unitTypeId !== undefined && { unitTypeId }), model }] : []
    })
    const parts = new Map(scopes.map((scope) => [scope.id, this.#printOf(scope)]))
    const revision = fingerprint([
      'index',
      ...Array.from(parts, ([id, part]) => `${id}\0${part}`).toSorted(byId),
    ])
    this.#answered.set(revision, parts)
    return { revision, scopes }
  }

  async since(revision: string): Promise<IndexChanges | undefined> {
    const then = this.#answered.get(revision)
    if (!then) return undefined
    const now = await this.read()
    const parts = this.#answered.get(now.revision)!
    return {
      revision: now.revision,
      changed: now.scopes.filter(({ id }) => parts.get(id) !== then.get(id)),
      removed: [...then.keys()].filter((id) => !parts.has(id)),
    }
  }

  #printOf({ model, ...said }: IndexedScope): string {
    const print = this.#prints.get(model) ?? fingerprint([stableJson(model)])
    this.#prints.set(model, print)
    return stableJson({ ...said, print })
  }
}
