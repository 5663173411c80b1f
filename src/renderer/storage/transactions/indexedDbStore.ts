import { ShellError } from '#shared/words/shellError.ts'

import { DatabaseTransaction, type KeyRanges } from './databaseTransaction.ts'
import {
  type Mode,
  SHELVES,
  type Shelf,
  type Transaction,
  type TransactionalStore,
} from './transactionalStore.ts'

/** What a page reaches of its browser's database. */
export interface DatabaseAccess {
  readonly factory: IDBFactory
  readonly keyRange: KeyRanges
  readonly manager?: Manager
}

type Manager = Partial<Pick<StorageManager, 'estimate' | 'persist' | 'persisted'>>

/** Whether this page may use the database now. After "reload" it may not until it is loaded again. */
export type DatabaseStanding = 'open' | 'blocked' | 'reload'

export interface Pressure {
  readonly used: number
  readonly budget: number
}

const DATABASE = 'tolmar.repositories'
const VERSION = 6

/** Keeps the shelves in the browser's own database, over one connection that is opened on first use. */
export class IndexedDbStore implements TransactionalStore {
  readonly #access: DatabaseAccess
  readonly #name: string
  readonly #listeners = new Set<(standing: DatabaseStanding) => void>()
  #standing: DatabaseStanding = 'open'
  #connection: Promise<Connection> | undefined
  #hasOpened = false
  #kept: Promise<boolean | undefined> | undefined

  constructor(access: DatabaseAccess, name = DATABASE) {
    this.#access = access
    this.#name = name
  }

  async transaction<Answer>(
    shelves: readonly Shelf[],
    mode: Mode,
    work: (transaction: Transaction) => Promise<Answer>,
  ): Promise<Answer> {
    try {
      return await this.#attempt(shelves, mode, work)
    } catch (cause) {
      if (!(cause instanceof ConnectionLost)) throw cause
    }
    try {
      return await this.#attempt(shelves, mode, work)
    } catch (cause) {
      if (!(cause instanceof ConnectionLost)) throw cause
      throw this.#mustReload()
    }
  }

  standing(): DatabaseStanding {
    return this.#standing
  }

  onStanding(listener: (standing: DatabaseStanding) => void): () => void {
    this.#listeners.add(listener)
    return () => this.#listeners.delete(listener)
  }

  /** Whether the browser keeps this site's storage until a person clears it. It asks nobody. */
  persisted(): Promise<boolean | undefined> {
    return this.#kept ?? this.#asked((manager) => manager.persisted?.())
  }

  /** Asks the browser to keep this site's storage: once, since it may put the question to the person. */
  keep(): Promise<boolean | undefined> {
    this.#kept ??= this.#asked(async (manager) => (await manager.persisted?.()) || manager.persist?.())
    return this.#kept
  }

  /** How full this site's storage is, in bytes, where the browser says so. */
  async pressure(): Promise<Pressure | undefined> {
    const { usage: used, quota: budget } = (await this.#asked((manager) => manager.estimate?.())) ?? {}
    return used !== undefined && budget !== undefined && budget > 0 ? { used, budget } : undefined
  }

  async #asked<Answer>(
    question: (manager: Manager) => Promise<Answer | undefined> | undefined,
  ): Promise<Answer | undefined> {
    try {
      return this.#access.manager && (await question(this.#access.manager))
    } catch {
      return undefined
    }
  }

  async #attempt<Answer>(
    shelves: readonly Shelf[],
    mode: Mode,
    work: (transaction: Transaction) => Promise<Answer>,
  ): Promise<Answer> {
    const opening = this.#open()
    const connection = await opening
    const transaction = this.#begin(connection, shelves, mode, () => this.#drop(opening))
    const view = new DatabaseTransaction(transaction, mode, this.#access.keyRange)
    let isAbandoned = false
    const ended = endOf(transaction, () => isAbandoned && !connection.isLost)

    let answer: Answer
    try {
      answer = await work(view)
      view.send()
    } catch (cause) {
      view.close()
      isAbandoned = abort(transaction)
      const failure = await ended
      throw isOwn(failure) ? failure : told(cause)
    }
    const failure = await ended
    if (failure) throw failure
    return answer
  }

  #begin({ database }: Connection, shelves: readonly Shelf[], mode: Mode, drop: () => void): IDBTransaction {
    try {
      // Done only when the writes are on disk: what is said to be kept survives a power cut.
      return mode === 'write'
        ? database.transaction(shelves, 'readwrite', { durability: 'strict' })
        : database.transaction(shelves, 'readonly')
    } catch (cause) {
      if (nameOf(cause) !== 'InvalidStateError') throw cause
      drop()
      throw new ConnectionLost(cause)
    }
  }

  #open(): Promise<Connection> {
    if (this.#standing === 'reload') return Promise.reject(new ShellError('shell.storageReload'))
    if (this.#connection) return this.#connection

    const opening = this.#newConnection().catch((cause: unknown) => {
      this.#drop(opening)
      throw this.#openingFailure(cause)
    })
    this.#connection = opening
    return opening
  }

  #newConnection(): Promise<Connection> {
    return new Promise((resolve, reject) => {
      const request = this.#access.factory.open(this.#name, VERSION)
      request.onupgradeneeded = ({ oldVersion }) => {
        if (this.#hasOpened && oldVersion === 0) {
          // The browser let go of everything. Only a page that starts anew can make a store of the empty database.
          reject(this.#mustReload())
          request.transaction!.abort()
          return
        }
        const held = request.result.objectStoreNames
        for (const shelf of SHELVES) if (!held.contains(shelf)) request.result.createObjectStore(shelf)
      }
      request.onblocked = () => this.#stand('blocked')
      request.onerror = () => reject(request.error ?? new Error('the database would not open'))
      request.onsuccess = () => {
        const connection: Connection = { database: request.result, isLost: false }
        const own = this.#connection
        connection.database.onversionchange = () => {
          connection.database.close()
          this.#drop(own)
          this.#stand('reload')
        }
        connection.database.onclose = () => {
          connection.isLost = true
          this.#drop(own)
        }
        this.#hasOpened = true
        if (this.#standing === 'blocked') this.#stand('open')
        resolve(connection)
      }
    })
  }

  #openingFailure(cause: unknown): unknown {
    const name = nameOf(cause)
    if (name === 'VersionError') return this.#mustReload()
    if (this.#hasOpened && isLostName(name)) return new ConnectionLost(cause)
    return told(cause)
  }

  #drop(connection: Promise<Connection> | undefined): void {
    if (this.#connection === connection) this.#connection = undefined
  }

  #mustReload(): ShellError {
    this.#connection = undefined
    this.#stand('reload')
    return new ShellError('shell.storageReload')
  }

  #stand(standing: DatabaseStanding): void {
    if (this.#standing === standing || this.#standing === 'reload') return
    this.#standing = standing
    for (const listener of this.#listeners) listener(standing)
  }
}

interface Connection {
  readonly database: IDBDatabase
  isLost: boolean
}

/** The browser took the connection away. It never leaves the store. */
class ConnectionLost extends Error {
  constructor(cause: unknown) {
    super('the connection to the database was lost', { cause })
  }
}

/** Why a transaction ended without completing; nothing where it completed. */
function endOf(transaction: IDBTransaction, isAskedFor: () => boolean): Promise<unknown> {
  return new Promise((resolve) => {
    transaction.oncomplete = () => resolve(undefined)
    transaction.onabort = () => {
      const { error } = transaction
      const name = nameOf(error)
      const isUnasked = !isAskedFor() && (!error || name === 'AbortError')
      if (isUnasked || isLostName(name)) resolve(new ConnectionLost(error))
      else resolve(error ? told(error) : new Error('the transaction was abandoned'))
    }
  })
}

/** Whether the transaction ends because of this, and not by itself. */
function abort(transaction: IDBTransaction): boolean {
  try {
    transaction.abort()
    return true
  } catch {
    return false
  }
}

function isOwn(failure: unknown): boolean {
  return failure instanceof ConnectionLost || failure instanceof ShellError
}

function told(cause: unknown): unknown {
  return nameOf(cause) === 'QuotaExceededError' ? new ShellError('shell.storageFull') : cause
}

function isLostName(name: string | undefined): boolean {
  return name === 'UnknownError' || name === 'InvalidStateError'
}

function nameOf(cause: unknown): string | undefined {
  return cause instanceof Object && 'name' in cause ? String(cause.name) : undefined
}
