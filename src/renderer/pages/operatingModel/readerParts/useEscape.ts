import { type RefObject, useEffect, useEffectEvent } from 'react'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { leavesFieldFirst } from '#renderer/kit/pages/leavesFieldFirst.ts'

/** Closes what stands beside the page when Escape is pressed on the page, or with the focus nowhere. */
export function useEscape(beside: RefObject<HTMLElement | null>, close: () => void): void {
  const hear = useEffectEvent((press: KeyboardEvent) => {
    if (press.key !== 'Escape' || keyClaimed(press) || !(press.target instanceof Node)) return
    const page = beside.current?.closest('.operating-body')
    if (press.target !== document.body && !page?.contains(press.target)) return
    claimKey(press)
    if (!leavesFieldFirst(press)) close()
  })
  // Before the page itself, which listens on the window and would close.
  useEffect(() => {
    const listen = (press: KeyboardEvent) => hear(press)
    document.addEventListener('keydown', listen)
    return () => document.removeEventListener('keydown', listen)
  }, [])
}
