import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react'

import { takesText } from '#renderer/kit/keys/takesText.ts'

import { LOOK_MS } from './useLooked.ts'

const FOCUS_AFTER_MS = 2 * LOOK_MS

/** The card that went just now had the focus of somebody who works by keys. */
let wasLeftByKeys = false

/** Each step has a card of its own, and the keys go on from one to the next. */
export function useCardFocus(isWanted: boolean): RefObject<HTMLElement | null> {
  const card = useRef<HTMLElement>(null)
  useLayoutEffect(() => {
    const here = card.current
    if (wasLeftByKeys && document.activeElement === document.body) here?.focus({ preventScroll: true })
    return () => {
      wasLeftByKeys = here?.contains(document.querySelector(':focus-visible')) === true
      // Only the card that is drawn in its place goes on from it.
      queueMicrotask(() => (wasLeftByKeys = false))
    }
  }, [])

  // Takes it once, unless the person is writing.
  useEffect(() => {
    if (!isWanted) return undefined
    const timer = setTimeout(() => {
      if (!takesText(document.activeElement)) card.current?.focus({ preventScroll: true })
    }, FOCUS_AFTER_MS)
    return () => clearTimeout(timer)
  }, [isWanted])
  return card
}
