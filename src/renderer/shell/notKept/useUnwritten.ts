import { useSyncExternalStore } from 'react'

import { useFrame, useFrameStore } from '../frame/usePlace.ts'
import { useParts } from '../parts/useParts.ts'

/**
 * How the writes stand that this page still owes. A source that sends steps by itself does not know of them. What
 * failed is tried again with the next change or connection; what was refused, only when the person says so.
 */
export type Unwritten = 'failed' | 'refused' | 'waiting'

export function useUnwritten(): Unwritten | undefined {
  const { refusals } = useParts()
  const frame = useFrameStore()
  const screen = useFrame(frame, 'screen')
  const isWaiting = useFrame(frame, 'unsaved')
  const isRefused = useSyncExternalStore(refusals.subscribe, () => refusals.list().length > 0)
  const isUnderway = useSyncExternalStore(refusals.watchUnderway, () => refusals.underway() > 0)
  if (isRefused) return 'refused'
  if (screen?.kind === 'workspace' && screen.saveFailed) return 'failed'
  return isWaiting === true || isUnderway ? 'waiting' : undefined
}

/** Whether the person has something to see to. */
export const isNotKept = (unwritten: Unwritten | undefined): boolean =>
  unwritten === 'failed' || unwritten === 'refused'
