import type { Resolution } from './conflict.ts'
import type { PendingStep } from './pendingStep.ts'
import { holdsWork, joined, NOTHING_KEPT, type QueueRecord, type QueueStore } from './queueRecord.ts'
import { workAtStart } from './workAtStart.ts'

/** Writes down the work that a server does not have yet, so that it outlives the page. */
export interface DurableQueue {
  /** Takes the place of all that was kept before. */
  keep(pending: readonly PendingStep[], resolutions?: readonly Resolution[]): void
  /** What an earlier page left of this person's work. */
  recover(): Promise<QueueRecord>
  /** What is kept here for others: for whoever is to sign in, where nobody is. */
  ofOthers(): Promise<QueueRecord>
  /** Ends once all that was to be kept has been written, or could not be. */
  settled(): Promise<void>
}

export interface DurableQueueSettings {
  readonly store: QueueStore
  readonly key: string
  /** Whose work it is. Empty while nobody is signed in; absent where a source knows no accounts. */
  readonly account?: string
  onFailure(cause: unknown): void
}

export function durableQueue({ store, key, account, onFailure }: DurableQueueSettings): DurableQueue {
  const isMine = isOf(account)
  /** Work that is not this page's to send, and is written along. Nothing is written before it is known. */
  let beside: QueueRecord | undefined
  let next: QueueRecord | undefined

  const left = store.read(key).then(
    (kept) => {
      beside = thoseThat((change) => !isMine(change), kept)
      return thoseThat(isMine, kept)
    },
    (cause: unknown) => {
      onFailure(cause)
      return NOTHING_KEPT
    },
  )
  let last = left.then(() => {})

  async function write(): Promise<void> {
    const record = next ?? NOTHING_KEPT
    next = undefined
    try {
      beside ??= await store.read(key)
      await store.write(key, joined(beside, record))
    } catch (cause) {
      if (holdsWork(record)) onFailure(cause)
    }
  }

  return {
    keep(pending, resolutions = []) {
      const isWaiting = next !== undefined
      next = { pending, resolutions }
      if (!isWaiting) last = last.then(write)
    },
    recover: async () => workAtStart(await left),
    ofOthers: () => left.then(() => beside ?? NOTHING_KEPT),
    settled: () => last,
  }
}

const isOf = (account: string | undefined) => (change: { readonly account?: string }) =>
  account !== '' && (change.account ?? account) === account

const thoseThat = (is: ReturnType<typeof isOf>, { pending, resolutions }: QueueRecord): QueueRecord => ({
  pending: pending.filter(is),
  resolutions: resolutions.filter(is),
})
