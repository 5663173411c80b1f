import { useCallback, useEffect, useRef, useState } from 'react'

import { same } from '#renderer/model/lists/sameData.ts'

/** How long a change shows that the store has not taken. */
export const HELD_FOR = 5000

type Change<Stored> = (stored: Stored) => Stored

/** Shows a person's changes over what is stored, until they have landed there or clearly will not. */
export function useAhead<Stored>(
  stored: Stored,
): readonly [shown: Stored, change: (change: Change<Stored>, landing?: Promise<boolean>) => void] {
  const [held, hold] = useState<{
    readonly over: Stored
    readonly changes: readonly Change<Stored>[]
  }>({ over: stored, changes: [] })
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>())
  useEffect(() => {
    const { current } = timers
    return () => current.forEach(clearTimeout)
  }, [])

  let { changes } = held
  if (held.over !== stored) {
    // They land in the order in which they were made: with one that stands, so do those before it.
    const landed = changes.findLastIndex((change) => same(change(stored), stored))
    changes = changes.slice(landed + 1)
    hold({ over: stored, changes })
  }

  const change = useCallback((next: Change<Stored>, landing?: Promise<boolean>) => {
    const letGo = () => hold((now) => ({ ...now, changes: now.changes.filter((each) => each !== next) }))
    hold((now) => ({ ...now, changes: [...now.changes, next] }))
    void landing?.then((hasLanded) => hasLanded || letGo())
    const timer = setTimeout(() => {
      timers.current.delete(timer)
      letGo()
    }, HELD_FOR)
    timers.current.add(timer)
  }, [])
  return [changes.reduce((shown, each) => each(shown), stored), change]
}
