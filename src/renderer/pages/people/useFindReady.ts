import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'

import { chordHeld, claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { takesText } from '#renderer/kit/keys/takesText.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'

/** Looking somebody up takes no press: the search field has the focus at first, and "/" leads back to it. */
export function useFindReady(box: RefObject<HTMLElement | null>, isReady: boolean): void {
  const wasReady = useRef(false)
  const focusFind = () =>
    box.current?.querySelector<HTMLElement>('input[type="search"]')?.focus({ preventScroll: true })
  const focusAtFirst = useEffectEvent(focusFind)
  useEffect(() => {
    if (!isReady || wasReady.current) return
    wasReady.current = true
    focusAtFirst()
  }, [isReady])

  usePageKeys('last', (press) => {
    const isPlain = press.key === '/' && !chordHeld(press) && !press.altKey
    const isCovered = box.current?.closest('[aria-hidden="true"]')
    if (!isPlain || keyClaimed(press) || isCovered || takesText(press.target)) return
    claimKey(press)
    focusFind()
  })
}
