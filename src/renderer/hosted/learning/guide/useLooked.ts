import { useEffect, useState, useSyncExternalStore } from 'react'

import { same } from '#renderer/model/lists/sameData.ts'

/** The page tells nobody when a control moves, so the guide looks again after this time. */
export const LOOK_MS = 250

/** What a look at the page finds. Its caller is drawn again only when that has changed. */
export function useLooked<Found extends object>(look: () => Found): Found {
  const [found, setFound] = useState(look)
  useEffect(
    () =>
      everyLook(() =>
        setFound((before) => {
          const now = look()
          return same(before, now) ? before : now
        }),
      ),
    [look],
  )
  return found
}

/** The same for an element, or a yes or no. */
export const useLookedAt = <Found extends Element | boolean | null>(look: () => Found): Found =>
  useSyncExternalStore(everyLook, look)

export function everyLook(look: () => void): () => void {
  const timer = setInterval(look, LOOK_MS)
  return () => clearInterval(timer)
}
