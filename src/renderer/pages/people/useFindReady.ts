import { type RefObject, useEffect, useEffectEvent } from 'react'

import { chordHeld, claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { takesText } from '#renderer/kit/keys/takesText.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'

/** Looking somebody up takes no press: the search field has the focus at first, and "/" leads back to it. */
export function useFindReady(
  box: RefObject<HTMLElement | null>,
  isReady: boolean,
  /** Kept by the page: whoever comes back from another tab of it goes on at the tabs. */
  wasReadyRef: RefObject<boolean>,
): void {
  const focusFind = () =>
    box.current?.querySelector<HTMLElement>('input[type="search"]')?.focus({ preventScroll: true })
  const focusAtFirst = useEffectEvent(focusFind)
  useEffect(() => {
    if (!isReady || wasReadyRef.current) return
    wasReadyRef.current = true
    focusAtFirst()
  }, [isReady, wasReadyRef])

  usePageKeys('last', (press) => {
    const isPlain = press.key === '/' && !chordHeld(press) && !press.altKey
    const isCovered = box.current?.closest('[aria-hidden="true"]')
    if (!isPlain || keyClaimed(press) || isCovered || takesText(press.target)) return
    claimKey(press)
    focusFind()
  })
}
