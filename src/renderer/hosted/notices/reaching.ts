import { listeners } from '#shared/listeners.ts'

import type { PendingStep } from '../pending/pendingStep.ts'

/** A step that is on its way for longer is “still” being saved. */
export const STILL_SAVING_MS = 8000
const READ_AGAIN_MS = 5000

type Pending = readonly Pick<PendingStep, 'changeId' | 'state'>[]

/** What people are told of how the server is reached. Times are in milliseconds. */
export interface Reaching {
  lastReached(): number | undefined
  nextTry(): number | undefined
  /** How the first reading of the tree went. */
  firstRead(): 'answered' | 'failed' | 'reading'
  /** For how long the oldest of the steps has been on its way. */
  sendingFor(pending: Pending): number

  heardConnection(isUp: boolean): void
  heard(): void
  heardNextTry(ms: number): void
  /** Watches a reading of the tree, and answers it. */
  reads<Answer>(read: Promise<Answer>): Promise<Answer>
  /** What to do when a first reading that failed is due once more. */
  readAgainBy(action: () => void): void
  tryNow(): void
  watching(pending: Pending): void
  onChange(listener: () => void): () => void
  stop(): void
}

export function reaching(): Reaching {
  const changed = listeners()
  const sentAt = new Map<string, number>()
  let last: number | undefined
  let next: number | undefined
  let first: ReturnType<Reaching['firstRead']> = 'reading'
  let again = () => {}
  let isStopped = false
  let alarm: ReturnType<typeof setTimeout> | undefined
  let readingAgain: ReturnType<typeof setTimeout> | undefined

  const tell = () => {
    if (!isStopped) changed.tell()
  }

  function ringWhenLate() {
    clearTimeout(alarm)
    if (sentAt.size === 0 || isStopped) return
    alarm = setTimeout(tell, Math.max(0, Math.min(...sentAt.values()) + STILL_SAVING_MS - Date.now()))
  }

  function tryNow() {
    clearTimeout(readingAgain)
    if (first === 'failed') {
      first = 'reading'
      next = undefined
      tell()
    }
    again()
  }

  function answered() {
    if (first === 'answered') return
    clearTimeout(readingAgain)
    first = 'answered'
    last = Date.now()
    next = undefined
    tell()
  }

  function failed() {
    if (first === 'answered' || isStopped) return
    first = 'failed'
    next = Date.now() + READ_AGAIN_MS
    clearTimeout(readingAgain)
    readingAgain = setTimeout(tryNow, READ_AGAIN_MS)
    tell()
  }

  return {
    lastReached: () => last,
    nextTry: () => next,
    firstRead: () => first,
    sendingFor(pending) {
      const sent = pending.flatMap(({ changeId }) => sentAt.get(changeId) ?? [])
      return sent.length > 0 ? Date.now() - Math.min(...sent) : 0
    },
    heardConnection(isUp) {
      if (isUp) {
        last = Date.now()
        next = undefined
        for (const changeId of sentAt.keys()) sentAt.set(changeId, last)
        ringWhenLate()
      }
      tell()
    },
    heard: () => void (last = Date.now()),
    heardNextTry(ms) {
      next = Date.now() + ms
      tell()
    },
    reads(read) {
      read.then(answered, failed)
      return read
    },
    readAgainBy: (action) => void (again = action),
    tryNow,
    watching(pending) {
      const waiting = new Set(pending.map(({ changeId }) => changeId))
      for (const changeId of sentAt.keys()) if (!waiting.has(changeId)) sentAt.delete(changeId)
      for (const { changeId, state } of pending) {
        if (state === 'sent' && !sentAt.has(changeId)) sentAt.set(changeId, Date.now())
      }
      ringWhenLate()
    },
    onChange: changed.add,
    stop() {
      isStopped = true
      clearTimeout(alarm)
      clearTimeout(readingAgain)
    },
  }
}
