import { useEffect, useEffectEvent } from 'react'

import { claimKey, commandKey } from './keyClaims.ts'
import { modalUp, placePageUp } from './modalUp.ts'

/** The key that finds names on a page where the browser's own search would see none, or not all of them. */
export function useFindKey(page: Element | null, isUp: boolean, find: () => void): void {
  const hear = useEffectEvent((press: KeyboardEvent) => {
    const isFind = press.key.toLowerCase() === 'f' && commandKey(press) && !press.shiftKey && !press.altKey
    // A view within a text is drawn as its page too, and only to be looked at.
    const isLookedAt = page?.closest('[inert]')
    if (!isFind || isLookedAt || modalUp() || placePageUp()) return
    claimKey(press)
    find()
  })
  useEffect(() => {
    if (!isUp) return undefined
    const listener = (press: KeyboardEvent) => hear(press)
    window.addEventListener('keydown', listener, true)
    return () => window.removeEventListener('keydown', listener, true)
  }, [isUp])
}
