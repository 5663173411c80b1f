import type { ReactNode } from 'react'

import { FirstRun } from '#renderer/frame/firstRun/FirstRun.tsx'
import { FirstRunScreen } from '#renderer/frame/firstRun/FirstRunScreen.tsx'
import type { firstRunUp } from '#renderer/frame/firstRun/firstRunUp.ts'
import { AppFrame } from '#renderer/frame/layout/AppFrame.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

interface WindowScreenProps {
  readonly firstRun: ReturnType<typeof firstRunUp>
  /** The screen that the frame stands around. */
  readonly children: ReactNode
}

/** What fills the window: the question where work is kept, the first page, or the frame with the screen in it. */
export function WindowScreen({ firstRun, children }: WindowScreenProps) {
  const { sourceNeeded } = useParts().props
  if (sourceNeeded) return <FirstRun />
  if (firstRun === 'up') return <FirstRunScreen />
  // It stays silent for as long as most organisations take to be listed.
  if (firstRun === 'waiting') return <PageState state="loading" />
  return (
    <AppFrame>
      {/* A screen that fails leaves the bars, and with them the way out. */}
      <ShellBoundary where="app">{children}</ShellBoundary>
    </AppFrame>
  )
}
