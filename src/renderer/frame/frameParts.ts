import type { ComponentType, ReactNode } from 'react'

import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { ScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { OrganisationListing, ShellParts } from '#renderer/shell/parts/shellParts.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { WalkedFinding } from '#shared/places/place.ts'

/** What the frame is handed: the shell's parts, and those of other subjects as far as they have joined it. */
export interface FrameGiven extends ShellParts {
  /** Absent where no agent can connect. */
  readonly agentServer?: AgentServer
  readonly organisation: OrganisationListing & HomeActs
  /** Absent until somebody counts the register. */
  readonly registerSummary?: {
    readonly applications: number
    readonly owned: number
    readonly outside: number
  }
  readonly screens?: FrameScreens
}

/** The same inside the frame. */
export interface FrameParts extends FrameGiven {
  /** Of the scope tree, for as long as the frame stands. */
  readonly folds: ScopeFolds
  readonly screens: FrameScreens
}

export interface AgentServer {
  readonly status: {
    readonly kind: 'connected' | 'listening' | 'off'
    readonly client?: { readonly name?: string }
  }
  readonly dialogOpen: boolean
  openDialog(): void
  closeDialog(): void
}

/** What the home of the organisation does. What is absent it cannot do, and no menu offers it. */
export interface HomeActs {
  /** Asks, and then removes the scope. */
  askDelete?(scope: ScopeSummary): void
  /** Asks for a new scope under this one. */
  addUnder?(path: string): void
  /** Asks for a new landscape in the scope. */
  addBoard?(path: string): void
  /** Opens the scope where a view of that kind is made. */
  open?(path: string, page: { readonly page: 'make'; readonly kind: string; readonly name?: string }): void
  /** Says `landed` once the name is written. */
  nameOrganisation?(
    name: string,
    landed: { readonly message: string; readonly severity: 'success' | 'warning' },
  ): void
  /** The home itself has been read. */
  readonly ready?: boolean
  /** Anything beyond an unnamed, empty organisation. */
  readonly holdsWork?: boolean
}

/** The screens of other subjects that open in the frame. One that is absent is offered nowhere. */
export interface FrameScreens {
  readonly Activity?: ComponentType<PanelGiven>
  readonly YourWork?: ComponentType<PanelGiven>
  readonly ConnectAgent?: ComponentType<{ readonly parts: FrameGiven }>
  readonly FindingBands?: ComponentType<FindingBandsProps>
  readonly NewView?: ComponentType<NewViewProps>
  readonly Preferences?: ComponentType<{ readonly parts: FrameGiven }>
  readonly Shortcuts?: ComponentType<{ readonly parts: FrameParts; readonly onClose: () => void }>
  /** Pages and commands that lead nowhere yet. */
  readonly missing?: ReadonlySet<string>
  /** Questions that may come up over any screen, such as the password of a file. */
  readonly questions?: ReactNode
}

export interface PanelGiven {
  readonly parts: FrameParts
  readonly facts: ScreenFacts | undefined
  readonly slot: SlotProps
}

export interface FindingBandsProps {
  readonly walk: WalkedFinding
  readonly frame: FrameStore
  readonly parts: FrameParts
  readonly others: readonly (BandProps & { id: string })[]
}

export interface NewViewProps {
  readonly open: boolean
  readonly canDraw: boolean
  readonly onMake: (kind: string) => void
  readonly onMakeDrawing: (name: string) => void
  readonly onClose: () => void
}
