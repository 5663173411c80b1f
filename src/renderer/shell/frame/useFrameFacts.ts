import { useEffect, useRef } from 'react'

import type { ScreenFacts } from './screenFacts.ts'
import { useFrameStore } from './usePlace.ts'

/** Reports what the screen is and can do, for as long as it is up. */
export function useFrameFacts(facts: ScreenFacts): void {
  const store = useFrameStore()
  const kind = useRef(facts.kind)

  useEffect(() => {
    kind.current = facts.kind
    if (!sameFields(store.get().screen, facts)) store.set({ screen: facts })
  })
  useEffect(
    () => () => {
      // The next screen may have reported already.
      if (store.get().screen?.kind === kind.current) store.set({ screen: undefined })
    },
    [store],
  )
}

function sameFields(one: ScreenFacts | undefined, other: ScreenFacts): boolean {
  if (!one) return false
  const [before, after] = [new Map(Object.entries(one)), new Map(Object.entries(other))]
  return [...before.keys(), ...after.keys()].every((field) => before.get(field) === after.get(field))
}
