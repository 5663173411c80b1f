import { listeners } from '#shared/listeners.ts'

import type { ActivityLine } from '../history/activityLine.ts'

/** A write that was not kept, with a way to make it again. */
export interface RefusedWrite {
  /** Counts up in the order of arrival. */
  readonly id: number
  /** What the write threw, or the refused answer that it gave. */
  readonly cause: unknown
  /** The text key of the refused answer. */
  readonly key?: string
  readonly scopeIds?: readonly string[]
  /** The address of the scope whose session handed the write over. */
  readonly scope?: string
  readonly summary?: ActivityLine
  /** Answers whether the write has landed now. */
  retry(): Promise<boolean>
  /** Told once it waits no more: it has landed, or was let go. */
  ended?(): void
}

export type NewRefusedWrite = Omit<RefusedWrite, 'id'>

/** What this page could not write, is writing, or has not sent yet. Nothing of it outlives the page. */
export interface WriteRefusalStore {
  /** The oldest first; the same list until it changes. */
  list(): readonly RefusedWrite[]
  add(refusal: NewRefusedWrite): number
  handOver(refusals: readonly NewRefusedWrite[]): readonly number[]
  /** Lets one go, or without an id all, unwritten. */
  forget(id?: number): void
  /** Lets one go that was made in another way, and tells of it as landed. */
  landedAnew(id: number): void
  /** Somebody makes the same change in another way: until that has ended, no other try makes it besides. */
  makesAnew(id: number, attempt: Promise<boolean>): void
  /** The try of it that is under way. */
  trying(id: number): Promise<boolean> | undefined
  /** Makes one write again, or all in their order; answers whether all of them landed. */
  retry(id?: number): Promise<boolean>
  /** Runs once, if the refused write lands on another try. */
  whenLanded(id: number, action: () => void): void
  subscribe(listener: () => void): () => void
  watchLanded(listener: (landed: readonly RefusedWrite[]) => void): () => void
  watchPutBack(listener: (ids: readonly number[]) => void): () => void
  watchUnderway(listener: () => void): () => void
  /** Counts a write until it has ended, and gives back its outcome. */
  countWrite<Outcome>(write: Promise<Outcome>): Promise<Outcome>
  /** Writes under way and typed edits not yet sent. */
  underway(): number
  /** Keeps the sending of a typed edit until it is released. */
  keepUnsent(send: () => void): () => void
  sendUnsent(): void
}

export function writeRefusals(onLanded: () => void, onLetGo: () => void): WriteRefusalStore {
  let refused: readonly RefusedWrite[] = []
  let lastId = 0
  let writes = 0
  const whenLanded = new Map<number, () => void>()
  const trying = new Map<number, Promise<boolean>>()
  const unsent = new Map<symbol, () => void>()
  const changed = listeners()
  const landings = listeners<readonly RefusedWrite[]>()
  const putBacks = listeners<readonly number[]>()
  const underway = listeners()

  function setRefused(next: readonly RefusedWrite[]): void {
    if (next.length === refused.length) return
    const before = refused
    refused = next
    for (const refusal of before) if (!next.includes(refusal)) refusal.ended?.()
    changed.tell()
  }

  function handOver(refusals: readonly NewRefusedWrite[]): readonly number[] {
    const added = refusals.map((refusal) => ({ ...refusal, id: (lastId += 1) }))
    setRefused([...refused, ...added])
    return added.map(({ id }) => id)
  }

  async function countWrite<Outcome>(write: Promise<Outcome>): Promise<Outcome> {
    writes += 1
    underway.tell()
    try {
      return await write
    } finally {
      writes -= 1
      underway.tell()
    }
  }

  const isStillRefused = (id: number) => refused.some((refusal) => refusal.id === id)

  /** Two presses at once make the write once. */
  function tryAgain(refusal: RefusedWrite): Promise<boolean> {
    return trying.get(refusal.id) ?? tryOnce(refusal.id, attemptOf(refusal))
  }

  function tryOnce(id: number, attempt: Promise<boolean>): Promise<boolean> {
    trying.set(id, attempt)
    return attempt.finally(() => trying.delete(id))
  }

  function tellLanded(landed: readonly RefusedWrite[]): void {
    if (landed.length === 0) return
    landings.tell(landed)
    onLanded()
  }

  async function retryAll(wanted: readonly RefusedWrite[]): Promise<boolean> {
    const landed: RefusedWrite[] = []
    let all = true
    for (const refusal of wanted) {
      if (!isStillRefused(refusal.id)) continue
      if (!(await tryAgain(refusal))) {
        all = false
        continue
      }
      const action = whenLanded.get(refusal.id)
      whenLanded.delete(refusal.id)
      setRefused(refused.filter(({ id }) => id !== refusal.id))
      action?.()
      landed.push(refusal)
    }
    tellLanded(landed)
    return all
  }

  return {
    list: () => refused,
    add: (refusal) => handOver([refusal])[0]!,
    handOver,
    forget(id) {
      const going = refused.filter((refusal) => id === undefined || refusal.id === id).map((each) => each.id)
      if (going.length === 0) return
      for (const gone of going) whenLanded.delete(gone)
      setRefused(refused.filter((refusal) => !going.includes(refusal.id)))
      putBacks.tell(going)
      if (refused.length === 0) onLetGo()
    },
    landedAnew(id) {
      const landed = refused.filter((refusal) => refusal.id === id)
      whenLanded.delete(id)
      setRefused(refused.filter((refusal) => refusal.id !== id))
      tellLanded(landed)
    },
    makesAnew: (id, attempt) => void tryOnce(id, attempt),
    trying: (id) => trying.get(id),
    retry: (id) => countWrite(retryAll(refused.filter((refusal) => id === undefined || refusal.id === id))),
    whenLanded(id, action) {
      if (isStillRefused(id)) whenLanded.set(id, action)
    },
    subscribe: changed.add,
    watchLanded: landings.add,
    watchPutBack: putBacks.add,
    watchUnderway: underway.add,
    countWrite,
    underway: () => writes + unsent.size,
    keepUnsent(send) {
      const token = Symbol('unsent')
      unsent.set(token, send)
      underway.tell()
      return () => {
        if (unsent.delete(token)) underway.tell()
      }
    },
    sendUnsent() {
      for (const send of new Set(unsent.values())) send()
    },
  }
}

async function attemptOf({ retry }: RefusedWrite): Promise<boolean> {
  try {
    return await retry()
  } catch {
    return false
  }
}
