import type { ReactNode } from 'react'

import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSlotProps } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useFrameScreens } from '../frameScreens.ts'

/** The panel at the side of the work; nothing where nobody draws it. */
export function useFramePanel(): ReactNode {
  const { panel } = usePlace()
  const { kind } = useShell()
  const slot = useSlotProps()
  const { Activity, YourWork } = useFrameScreens()
  const { Panel, Settle } = kind.frame ?? {}
  switch (panel) {
    case 'work':
      return <YourWork />
    case 'activity':
      return <Activity />
    case 'settle':
      return ofSource('sourceSettle', Settle && <Settle {...slot} />)
    case 'source':
      return ofSource('sourcePanel', Panel && <Panel {...slot} />)
    default:
      return undefined
  }
}

function ofSource(where: string, part: ReactNode): ReactNode {
  return part && <ShellBoundary where={where}>{part}</ShellBoundary>
}
