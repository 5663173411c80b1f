import { draftHeld, watchDrafts } from '#renderer/kit/drafts/heldDrafts.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { listeners } from '#shared/listeners.ts'
import type { Rights } from '#shared/protocol/grants.ts'

/** What the person may do here, as the server said last. */
export interface RightsNow {
  now(): Rights | null
  heard(rights: Rights | null): void
  /** Tells what they might do before. */
  onChange(listener: (before: Rights | null) => void): () => void
}

export function rightsNow(first: Rights | null): RightsNow {
  const changed = listeners<Rights | null>()
  let [now, last] = [first, first]
  let stop: (() => void) | undefined

  function take() {
    // A field that takes no more words would lose those in it. Written, they are refused, and kept to be copied.
    if (draftHeld()) return void (stop ??= watchDrafts(() => setTimeout(take)))
    stop?.()
    stop = undefined
    const before = now
    now = last
    if (!same(rightsIn(before), rightsIn(now))) changed.tell(before)
  }

  return {
    now: () => now,
    heard(rights) {
      last = rights
      take()
    },
    onChange: changed.add,
  }
}

const rightsIn = (person: Rights | null) => person && [person.role, person.grants]
