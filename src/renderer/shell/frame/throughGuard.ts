import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import type { Place } from '#shared/places/place.ts'

import type { FrameStore } from './frameStore.ts'

/** The way of every move. A screen with work of its own may take the move over; typed words ask before they go. */
export function throughGuard(frame: FrameStore, to: Place, go: () => void, stay?: () => void): void {
  if (frame.get().guard?.(to, go, stay)) return
  leaveWithDrafts(go, { stay })
}
