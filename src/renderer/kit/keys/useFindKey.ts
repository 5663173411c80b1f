import { claimKey, commandKey } from './keyClaims.ts'
import { modalUp, placePageUp } from './modalUp.ts'
import { usePageKeys } from './usePageKeys.ts'

/** The key that finds names on a page where the browser's own search would see none, or not all of them. */
export function useFindKey(page: Element | null, isUp: boolean, find: () => void): void {
  const hear = (press: KeyboardEvent) => {
    const isFind = press.key.toLowerCase() === 'f' && commandKey(press) && !press.shiftKey && !press.altKey
    // A view within a text is drawn as its page too, and only to be looked at.
    const isLookedAt = page?.closest('[inert]')
    if (!isFind || isLookedAt || modalUp() || placePageUp()) return
    claimKey(press)
    find()
  }
  usePageKeys('beforeControls', hear, isUp)
}
