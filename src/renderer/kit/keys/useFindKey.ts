import { useEffect, useEffectEvent } from 'react'

import { claimKey, commandKey } from './keyClaims.ts'
import { modalUp, placePageUp } from './modalUp.ts'

/** The key that finds names where the browser's own search would see none, or not all of them. */
export function useFindKey(isUp: boolean, find: () => void): void {
  const hear = useEffectEvent((press: KeyboardEvent) => {
    const isFind = press.key.toLowerCase() === 'f' && commandKey(press) && !press.shiftKey && !press.altKey
    if (!isFind || modalUp() || placePageUp()) return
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
