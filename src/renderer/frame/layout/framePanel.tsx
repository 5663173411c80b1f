import type { ReactNode } from 'react'

import type { ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FramePanel } from '#shared/places/place.ts'

import type { FrameParts } from '../frameParts.ts'
import { SourceSlot } from './SourceSlot.tsx'

/** The panel at the side of the work; nothing where nobody draws it. */
export function framePanel(
  panel: FramePanel | undefined,
  parts: FrameParts,
  facts: ScreenFacts | undefined,
  slot: SlotProps,
): ReactNode {
  const { Activity, YourWork } = parts.screens
  const { Panel, Settle } = parts.props.provider.frame ?? {}
  const given = { parts, facts, slot }
  switch (panel) {
    case 'work':
      return YourWork && <YourWork {...given} />
    case 'activity':
      return Activity && <Activity {...given} />
    case 'settle':
      return ofSource(parts, 'sourceSettle', Settle && <Settle {...slot} />)
    case 'source':
      return ofSource(parts, 'sourcePanel', Panel && <Panel {...slot} />)
    case undefined:
      return undefined
  }
}

function ofSource(parts: FrameParts, where: string, part: ReactNode): ReactNode {
  return (
    part && (
      <SourceSlot parts={parts} where={where}>
        {part}
      </SourceSlot>
    )
  )
}
