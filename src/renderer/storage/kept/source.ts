import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'

import { REPOSITORY_SHELVES, type Mode, type TransactionalStore } from '../transactions/transactionalStore.ts'
import {
  type BroughtAnswer,
  type BroughtWork,
  type LastBrought,
  heldBrought,
  land,
  lastBrought,
} from './broughtWork.ts'
import { type KeptTransaction, heldMeta, minted, putMeta } from './keptShelves.ts'
import { makeScope } from './makeScope.ts'

export interface SourceOptions {
  readonly id: string
  /** The words written as the author of every history entry. */
  readonly by: string
  readonly bring?: {
    /** Reads what is to be brought in. The note is the one that came with the last landing. */
    prepare(note: unknown, isFresh: boolean): Promise<BroughtWork | undefined>
    started?(): void
  }
}

/** The one way of the kept repositories to their store, which it plants and brings earlier work into first. */
export class Source {
  readonly id: string
  readonly by: string
  readonly #store: TransactionalStore
  readonly #bring: SourceOptions['bring']
  #started: Promise<void> | undefined

  constructor(store: TransactionalStore, { id, by, bring }: SourceOptions) {
    this.id = id
    this.by = by
    this.#store = store
    this.#bring = bring
  }

  async read<Answer>(work: (tx: KeptTransaction) => Promise<Answer>): Promise<Answer> {
    await this.ready()
    return this.#transaction('read', work)
  }

  async write<Answer>(work: (tx: KeptTransaction) => Promise<Answer>): Promise<Answer> {
    await this.ready()
    return this.#transaction('write', work)
  }

  /** A start that failed is forgotten, so that the next caller tries again. */
  ready(): Promise<void> {
    this.#started ??= this.#start().catch((cause: unknown) => {
      this.#started = undefined
      throw cause
    })
    return this.#started
  }

  lastBrought(): Promise<LastBrought | undefined> {
    return this.read(lastBrought)
  }

  /** Brings work in for a person who has answered what a start left for them to decide. */
  async bring(
    prepare: (last: LastBrought | undefined) => Promise<BroughtWork | undefined>,
  ): Promise<BroughtAnswer> {
    const last = await this.lastBrought()
    const brought = await prepare(last)
    if (!brought) return { refused: [], diverged: last?.diverged ?? [] }
    const now = Date.now()
    return this.write((tx) => land(tx, brought, this.by, now))
  }

  async #start(): Promise<void> {
    const seen = await this.#transaction('read', standingOf)
    const brought = await this.#bring?.prepare(seen.note, seen.isFresh)
    if (seen.isFresh || brought) await this.#plantAndLand(seen, brought)
    this.#bring?.started?.()
  }

  #plantAndLand(seen: Standing, brought: BroughtWork | undefined): Promise<void> {
    const now = Date.now()
    return this.#transaction('write', async (tx) => {
      const standing = await standingOf(tx)
      if (standing.isFresh) await plant(tx, now)
      // What was prepared is for the store as it was seen: another tab may have brought the same work since.
      const hasMoved = standing.isFresh !== seen.isFresh || standing.count !== seen.count
      if (brought && !hasMoved) await land(tx, brought, this.by, now)
    })
  }

  #transaction<Answer>(mode: Mode, work: (tx: KeptTransaction) => Promise<Answer>): Promise<Answer> {
    return this.#store.transaction(REPOSITORY_SHELVES, mode, (tx) => work(tx as unknown as KeptTransaction))
  }
}

interface Standing {
  readonly isFresh: boolean
  /** How many landings of brought work there have been. */
  readonly count: number | undefined
}

async function standingOf(tx: KeptTransaction): Promise<Standing & { readonly note: unknown }> {
  const brought = await heldBrought(tx)
  return { isFresh: !(await heldMeta(tx)), count: brought?.count, note: brought?.note }
}

async function plant(tx: KeptTransaction, now: number): Promise<void> {
  putMeta(tx, { nonce: minted(), indexSeq: 0, treeRevision: minted(), entrySeq: 0, namesCounted: true })
  await makeScope(tx, ROOT_SCOPE, emptyContent(''), now)
}
