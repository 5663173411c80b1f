import { useEffect, useEffectEvent } from 'react'

import { claimKey, commandKey } from '#renderer/kit/keys/keyClaims.ts'
import { modalUp } from '#renderer/kit/keys/modalUp.ts'

/** The key that finds names where the browser's own search would see none: on a poster. */
export function useFindKey(page: Element | null, posterUp: boolean, find: () => void): void {
  const hear = useEffectEvent((press: KeyboardEvent) => {
    const isFind = press.key.toLowerCase() === 'f' && commandKey(press) && !press.shiftKey && !press.altKey
    // So it is under another page, and in a text that shows it.
    const isOutOfReach = page?.closest('[inert]')
    if (!isFind || modalUp() || isOutOfReach) return
    claimKey(press)
    find()
  })
  useEffect(() => {
    if (!posterUp) return undefined
    const listener = (press: KeyboardEvent) => hear(press)
    window.addEventListener('keydown', listener, true)
    return () => window.removeEventListener('keydown', listener, true)
  }, [posterUp])
}
