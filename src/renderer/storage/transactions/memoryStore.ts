/*
 * Runs each work against maps in memory and keeps its writes apart until the work has answered.
 * `transaction` passes the run through `#inTurn`; `#run` then makes the named shelves, hands the
 * work a `MemoryTransaction`, lands its writes and ends it. Reads lay the transaction's own writes
 * over copies of the rows, while `Activity` decides whether a call is still taken. Landing must
 * follow the work's answer, and ending comes last, whether the work failed or not.
 */
import { oneByOne } from '#shared/oneByOne.ts'

import {
  type Entry,
  type KeySpan,
  type Mode,
  type ReadRange,
  type Shelf,
  type Transaction,
  type TransactionalStore,
  inactive,
  readOnly,
  spanHolds,
} from './transactionalStore.ts'
import { TransactionWrites, arranged } from './transactionWrites.ts'

type Shelves = Map<string, Map<string, unknown>>

/** Keeps its shelves for as long as the page lives, and refuses what the browser's database would refuse. */
export class MemoryStore implements TransactionalStore {
  readonly #shelves: Shelves = new Map()
  readonly #inTurn = oneByOne()

  transaction<Answer>(
    shelves: readonly Shelf[],
    mode: Mode,
    work: (transaction: Transaction) => Promise<Answer>,
  ): Promise<Answer> {
    return this.#inTurn(() => this.#run(shelves, mode, work))
  }

  async #run<Answer>(
    names: readonly Shelf[],
    mode: Mode,
    work: (transaction: Transaction) => Promise<Answer>,
  ): Promise<Answer> {
    // Made before the work starts, so that `#shelf` finds a map for every name the transaction was
    // given, even on first use.
    for (const name of names) if (!this.#shelves.has(name)) this.#shelves.set(name, new Map())

    const transaction = new MemoryTransaction(this.#shelves, names, mode)
    try {
      const answer = await work(transaction)
      // Landing has no await in it, so no other code sees half of it. A work that throws skips
      // this line, and its writes go with the transaction.
      transaction.land()
      return answer
    } finally {
      transaction.end()
    }
  }
}

class MemoryTransaction implements Transaction {
  readonly #shelves: Shelves
  readonly #names: readonly string[]
  readonly #mode: Mode
  readonly #writes = new TransactionWrites()
  readonly #activity = new Activity()

  constructor(shelves: Shelves, names: readonly string[], mode: Mode) {
    this.#shelves = shelves
    this.#names = names
    this.#mode = mode
  }

  async get(shelf: string, key: string): Promise<unknown> {
    const rows = this.#shelf(shelf)
    // Copied and overlaid before the wait, so a `put` made after this call does not change its
    // answer.
    const value = this.#writes.over(shelf, key, structuredClone(rows.get(key)))
    await this.#activity.delivery()
    return value
  }

  async range(shelf: string, range: ReadRange): Promise<readonly Entry[]> {
    const rows = this.#shelf(shelf)
    const entries = await this.#writes.range(shelf, range, async (asked) =>
      arranged(
        [...rows].filter(([key]) => spanHolds(asked, key)),
        asked,
      ).map(({ key, value }) => ({ key, value: structuredClone(value) })),
    )
    await this.#activity.delivery()
    return entries
  }

  put(shelf: string, key: string, value: unknown): void {
    this.#writable(shelf)
    this.#writes.put(shelf, key, value)
  }

  delete(shelf: string, key: string): void {
    this.#writable(shelf)
    this.#writes.delete(shelf, key)
  }

  deleteRange(shelf: string, span: KeySpan): void {
    this.#writable(shelf)
    this.#writes.deleteRange(shelf, span)
  }

  land(): void {
    for (const write of this.#writes.inOrder) {
      const rows = this.#shelves.get(write.shelf)!
      if ('span' in write) {
        for (const key of rows.keys()) if (spanHolds(write.span, key)) rows.delete(key)
      } else if ('value' in write) rows.set(write.key, write.value)
      else rows.delete(write.key)
    }
  }

  end(): void {
    this.#activity.end()
  }

  #writable(shelf: string): void {
    this.#shelf(shelf)
    if (this.#mode === 'read') throw readOnly()
  }

  #shelf(name: string): Map<string, unknown> {
    // Asked before the shelf and the mode, so an ended transaction answers "inactive" whatever
    // else is wrong with the call.
    if (!this.#activity.isActive) throw inactive('the transaction is no longer active')
    const rows = this.#names.includes(name) ? this.#shelves.get(name) : undefined
    if (!rows) throw new DOMException(`no ${name} in this transaction`, 'NotFoundError')
    return rows
  }
}

/**
 * A transaction of the browser's database takes calls only in the task that made it and in those that
 * deliver its answers. Held to the same here, a work that waits on something else fails in every test.
 */
class Activity {
  #isActive = false
  #hasEnded = false
  #wakeUps = 0

  constructor() {
    this.#wake()
  }

  get isActive(): boolean {
    return this.#isActive
  }

  async delivery(): Promise<void> {
    await Promise.resolve()
    // A read still under way when the work ends must not make the transaction active again.
    if (!this.#hasEnded) this.#wake()
  }

  end(): void {
    this.#hasEnded = true
    this.#isActive = false
  }

  #wake(): void {
    this.#isActive = true
    this.#wakeUps += 1
    const wakeUp = this.#wakeUps
    afterThisTask(() => {
      // Only the latest wake-up may end the activity: once a delivery has made the count 2, the
      // callback left by wake-up 1 does nothing.
      if (wakeUp === this.#wakeUps) this.#isActive = false
    })
  }
}

/** Node ends a task with its next-tick queue; a browser has only the timer. */
function afterThisTask(run: () => void): void {
  const { process } = globalThis as { process?: { nextTick?: (run: () => void) => void } }
  // Queued from inside a microtask, a next-tick callback runs after the waiting promise jobs, so
  // the work that continues from an answer still finds the transaction active. Queued straight
  // from ordinary code, it could run before them.
  if (process?.nextTick) queueMicrotask(() => process.nextTick?.(run))
  else setTimeout(run, 0)
}
