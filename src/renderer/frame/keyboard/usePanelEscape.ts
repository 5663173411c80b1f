import { TYPED_IN } from '#renderer/kit/drafts/boxWrittenIn.ts'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { modalUp } from '#renderer/kit/keys/modalUp.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { choose, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'

import { sidePanel } from './usePanelFocus.ts'

/** Escape leaves a field of the side panel first, and then closes the panel. */
export function usePanelEscape(): void {
  const frame = useFrameStore()
  const open = usePlace().panel !== undefined
  const hear = (press: KeyboardEvent) => {
    if (press.key !== 'Escape' || keyClaimed(press) || modalUp()) return
    if (document.querySelector('[role="menu"]')) return

    const panel = sidePanel()
    const isTyping = press.target instanceof HTMLElement && press.target.matches(`${TYPED_IN}, select`)
    if (isTyping && !panel?.contains(press.target as HTMLElement)) return
    claimKey(press)
    if (isTyping) panel?.focus({ preventScroll: true })
    else choose(frame, { panel: undefined })
  }
  usePageKeys('afterControls', hear, open)
}
