import { type ModelAt, modelsOf } from '#renderer/model/repositories/readScopes.ts'
import type { IndexedScope, IndexRepository } from '#renderer/model/repositories/repositories.ts'
import { EMPTY_INDEX, indexScopes, type TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

export interface TreeRead {
  readonly index: TreeIndex
  readonly models: readonly ModelAt[]
  /** How many readings have come back, those too that found nothing new. */
  readonly answered: number
}

export const NOTHING_READ: TreeRead = { index: EMPTY_INDEX, models: [], answered: 0 }

interface HeldReading {
  readonly revision: string
  /** By id, in the order in which they were first read. */
  readonly scopes: ReadonlyMap<string, IndexedScope>
}

/** Reads the scopes of one source: whole at first, and then only what has changed since. */
export class IndexReader {
  readonly #repository: IndexRepository
  readonly #tell: (read: TreeRead) => void
  readonly #failed: (cause: unknown) => void
  #held: HeldReading | undefined
  #read = NOTHING_READ
  #reading: Promise<void> | undefined
  /** A change that came while reading may have been missed by it. */
  #wantsAnother = false
  #isClosed = false

  constructor(repository: IndexRepository, tell: (read: TreeRead) => void, failed: (cause: unknown) => void) {
    this.#repository = repository
    this.#tell = tell
    this.#failed = failed
  }

  /** Settles once all has been read that had changed by now. */
  read(): Promise<void> {
    this.#wantsAnother = true
    this.#reading ??= this.#readAll()
    return this.#reading
  }

  async #readAll(): Promise<void> {
    try {
      while (this.#wantsAnother) {
        this.#wantsAnother = false
        const held = await readIndex(this.#repository, this.#held)
        if (this.#isClosed) return
        this.#take(held)
      }
    } catch (cause) {
      if (!this.#isClosed) this.#failed(cause)
    } finally {
      this.#reading = undefined
    }
  }

  close(): void {
    this.#isClosed = true
  }

  #take(held: HeldReading): void {
    const answered = this.#read.answered + 1
    const isUnchanged = held.scopes === this.#held?.scopes
    this.#held = held
    if (isUnchanged) {
      this.#read = { ...this.#read, answered }
    } else {
      const models = modelsOf({ scopes: [...held.scopes.values()] })
      this.#read = { index: indexScopes(models), models, answered }
    }
    this.#tell(this.#read)
  }
}

/** The same scopes as held, where nothing has changed. */
async function readIndex(repository: IndexRepository, held?: HeldReading): Promise<HeldReading> {
  const changes = held && (await repository.since(held.revision))
  if (!changes) {
    const { revision, scopes } = await repository.read()
    return { revision, scopes: new Map(scopes.map((scope) => [scope.id, scope])) }
  }

  const { revision, changed, removed } = changes
  if (changed.length === 0 && removed.length === 0) return { ...held, revision }
  const scopes = new Map(held.scopes)
  for (const id of removed) scopes.delete(id)
  for (const scope of changed) scopes.set(scope.id, scope)
  return { revision, scopes }
}
