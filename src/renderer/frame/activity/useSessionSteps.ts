import { useSyncExternalStore } from 'react'

import type { SessionActivity } from '#renderer/shell/frame/screenFacts.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'

const NO_STEPS: readonly SessionStep[] = []
const NO_SESSION: SessionActivity = { steps: () => NO_STEPS, onChange: () => () => {} }

/** What was done in this window to the scope that is open, the oldest first; a home has none. */
export function useSessionSteps(): readonly SessionStep[] {
  const screen = useFrame(useFrameStore(), 'screen')
  const { steps, onChange } = (screen?.kind === 'workspace' && screen.activity) || NO_SESSION
  return useSyncExternalStore(onChange, steps)
}
