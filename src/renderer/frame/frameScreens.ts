import { type ComponentType, createContext, use } from 'react'

import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import { frameScreens } from '#renderer/lazyParts.ts'
import type { ModelView } from '#renderer/records/views/NewViewDialog.tsx'
import type { WalkedFinding } from '#shared/places/place.ts'

/** The screens of other subjects that stand in the frame. */
export interface FrameScreens {
  /** Panels at the side. */
  readonly Activity: ComponentType
  readonly YourWork: ComponentType
  /** Drawn while `agentServer.dialogOpen`. */
  readonly ConnectAgent: ComponentType
  /** Draws the other bands too, since it leads the strip. */
  readonly FindingBands: ComponentType<FindingBandsProps>
  /** Stands by itself while its page is up, as the preferences do. */
  readonly History: ComponentType
  readonly NewView: ComponentType<NewViewProps>
  readonly Preferences: ComponentType
  readonly Shortcuts: ComponentType<{ readonly onClose: () => void }>
  /** Stays, once it was opened, for as long as the scope is. */
  readonly Snapshot: ComponentType<{ readonly open: boolean; readonly onClose: () => void }>
}

interface FindingBandsProps {
  readonly walk: WalkedFinding
  readonly others: readonly (BandProps & { id: string })[]
}

interface NewViewProps {
  readonly open: boolean
  readonly canDraw: boolean
  readonly onMake: (kind: ModelView) => void
  readonly onMakeDrawing: (name: string) => void
  readonly onClose: () => void
}

export const FrameScreensContext = createContext<FrameScreens>(frameScreens)

export const useFrameScreens = (): FrameScreens => use(FrameScreensContext)
