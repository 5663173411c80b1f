import type { RefObject } from 'react'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { leavesFieldFirst } from '#renderer/kit/pages/leavesFieldFirst.ts'

/** Closes what stands beside the page when Escape is pressed on the page, or with the focus nowhere. */
export function useEscape(beside: RefObject<HTMLElement | null>, close: () => void): void {
  usePageKeys('afterControls', (press) => {
    if (press.key !== 'Escape' || keyClaimed(press) || !(press.target instanceof Node)) return
    const page = beside.current?.closest('.operating-body')
    // Once somebody has left a field, the focus is on what holds the page.
    if (!page || !(page.contains(press.target) || press.target.contains(page))) return
    claimKey(press)
    if (!leavesFieldFirst(press)) close()
  })
}
