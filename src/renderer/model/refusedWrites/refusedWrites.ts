import { listeners } from '#shared/listeners.ts'

import type { ActivityLine } from '../history/activityLine.ts'

/** A write that was not kept, with a way to make it again. */
export interface HeldRefusal {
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
  /** Told once it is held no more: it has landed, or was let go. */
  ended?(): void
}

export type NewRefusal = Omit<HeldRefusal, 'id'>

/** What this page could not write, is writing, or has not sent yet. Nothing of it outlives the page. */
export interface WriteRefusalStore {
  /** The oldest first; the same list until it changes. */
  list(): readonly HeldRefusal[]
  add(refusal: NewRefusal): number
  handOver(refusals: readonly NewRefusal[]): readonly number[]
  /** Lets one go, or without an id all, unwritten. */
  forget(id?: number): void
  /** Lets one go that was made in another way, and tells of it as landed. */
  landedAnew(id: number): void
  /** Makes one write again, or all in their order; answers whether all of them landed. */
  retry(id?: number): Promise<boolean>
  /** Runs once, if the held write lands on another try. */
  whenLanded(id: number, action: () => void): void
  subscribe(listener: () => void): () => void
  watchLanded(listener: (landed: readonly HeldRefusal[]) => void): () => void
  watchPutBack(listener: (ids: readonly number[]) => void): () => void
  watchUnderway(listener: () => void): () => void
  /** Counts a write until it has ended, and gives back its outcome. */
  hold<Outcome>(write: Promise<Outcome>): Promise<Outcome>
  /** Writes under way and typed edits not yet sent. */
  underway(): number
  /** Keeps the sending of a typed edit until it is released. */
  holdUnsent(send: () => void): () => void
  sendUnsent(): void
}

export function writeRefusals(onLanded: () => void, onLetGo: () => void): WriteRefusalStore {
  let held: readonly HeldRefusal[] = []
  let lastId = 0
  let writes = 0
  const whenLanded = new Map<number, () => void>()
  const trying = new Map<number, Promise<boolean>>()
  const unsent = new Map<symbol, () => void>()
  const changed = listeners()
  const landings = listeners<readonly HeldRefusal[]>()
  const putBacks = listeners<readonly number[]>()
  const underway = listeners()

  function setHeld(next: readonly HeldRefusal[]): void {
    if (next.length === held.length) return
    const before = held
    held = next
    for (const refusal of before) if (!next.includes(refusal)) refusal.ended?.()
    changed.tell()
  }

  function handOver(refusals: readonly NewRefusal[]): readonly number[] {
    const added = refusals.map((refusal) => ({ ...refusal, id: (lastId += 1) }))
    setHeld([...held, ...added])
    return added.map(({ id }) => id)
  }

  async function hold<Outcome>(write: Promise<Outcome>): Promise<Outcome> {
    writes += 1
    underway.tell()
    try {
      return await write
    } finally {
      writes -= 1
      underway.tell()
    }
  }

  const isHeld = (id: number) => held.some((refusal) => refusal.id === id)

  /** Two presses at once make the write once. */
  function tryAgain(refusal: HeldRefusal): Promise<boolean> {
    const attempt = trying.get(refusal.id) ?? attemptOf(refusal)
    trying.set(refusal.id, attempt)
    return attempt.finally(() => trying.delete(refusal.id))
  }

  function tellLanded(landed: readonly HeldRefusal[]): void {
    if (landed.length === 0) return
    landings.tell(landed)
    onLanded()
  }

  async function retryAll(wanted: readonly HeldRefusal[]): Promise<boolean> {
    const landed: HeldRefusal[] = []
    let all = true
    for (const refusal of wanted) {
      if (!isHeld(refusal.id)) continue
      if (!(await tryAgain(refusal))) {
        all = false
        continue
      }
      const action = whenLanded.get(refusal.id)
      whenLanded.delete(refusal.id)
      setHeld(held.filter(({ id }) => id !== refusal.id))
      action?.()
      landed.push(refusal)
    }
    tellLanded(landed)
    return all
  }

  return {
    list: () => held,
    add: (refusal) => handOver([refusal])[0]!,
    handOver,
    forget(id) {
      const going = held.filter((refusal) => id === undefined || refusal.id === id).map((each) => each.id)
      if (going.length === 0) return
      for (const gone of going) whenLanded.delete(gone)
      setHeld(held.filter((refusal) => !going.includes(refusal.id)))
      putBacks.tell(going)
      if (held.length === 0) onLetGo()
    },
    landedAnew(id) {
      const landed = held.filter((refusal) => refusal.id === id)
      whenLanded.delete(id)
      setHeld(held.filter((refusal) => refusal.id !== id))
      tellLanded(landed)
    },
    retry: (id) => hold(retryAll(held.filter((refusal) => id === undefined || refusal.id === id))),
    whenLanded(id, action) {
      if (isHeld(id)) whenLanded.set(id, action)
    },
    subscribe: changed.add,
    watchLanded: landings.add,
    watchPutBack: putBacks.add,
    watchUnderway: underway.add,
    hold,
    underway: () => writes + unsent.size,
    holdUnsent(send) {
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

async function attemptOf({ retry }: HeldRefusal): Promise<boolean> {
  try {
    return await retry()
  } catch {
    return false
  }
}
