import type { ComponentType, ReactNode } from 'react'

import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { ScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { SourceParts } from '#renderer/shell/sources/useProviderParts.ts'
import type { TreeRead } from '#renderer/shell/tree/indexReader.ts'
import type { WalkedFinding } from '#shared/places/place.ts'

/** What the frame is handed: the shell's parts, and what it shows of other subjects. */
export interface FrameParts extends ShellParts {
  /** Absent where no agent can connect. */
  readonly agentServer?: AgentServer
  readonly organisation: FrameOrganisation
  readonly props: ShellParts['props'] & ExamplesOffered
  readonly provider: SourceParts
  readonly refusals: Pick<WriteRefusalStore, 'list' | 'subscribe'>
  /** Absent until somebody counts the register. */
  readonly registerSummary?: {
    readonly applications: number
    readonly owned: number
    readonly outside: number
  }
  readonly screens: FrameScreens
  readonly tree: Pick<TreeRead, 'index' | 'models'>
}

/** Organisations that come with the app, to look around in. */
export interface ExamplesOffered {
  readonly examples: readonly ExampleOffered[]
  onVisitExample(example: ExampleOffered): void
}

export interface ExampleOffered {
  readonly key: string
  readonly description: string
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

/** The organisation as its home keeps it. What a home cannot do is absent, and no menu offers it. */
export interface FrameOrganisation extends ScopeFolds {
  readonly tree: ListedScopes
  /** A listing has answered, well or not. */
  readonly listed: boolean
  readonly listFailed: boolean
  /** The home itself has been read. */
  readonly ready: boolean
  /** Anything beyond an unnamed, empty organisation. */
  readonly holdsWork: boolean
  /** Says `landed` once the name is written. */
  nameOrganisation(
    name: string,
    landed: { readonly message: string; readonly severity: 'success' | 'warning' },
  ): void
  /** Asks, and then removes the scope. */
  askDelete?(scope: ScopeSummary): void
  /** Asks for a new scope under this one. */
  addUnder?(path: string): void
  /** Asks for a new landscape in the scope. */
  addBoard?(path: string): void
  /** Opens the scope where a view of that kind is made. */
  open?(path: string, page: { readonly page: 'make'; readonly kind: string; readonly name?: string }): void
}

/** The screens of other subjects that open in the frame. One that is absent is offered nowhere. */
export interface FrameScreens {
  readonly Activity?: ComponentType<PanelGiven>
  readonly YourWork?: ComponentType<PanelGiven>
  readonly ConnectAgent?: ComponentType<{ readonly parts: FrameParts }>
  readonly FindingBands?: ComponentType<FindingBandsProps>
  readonly NewView?: ComponentType<NewViewProps>
  readonly Preferences?: ComponentType<{ readonly parts: FrameParts }>
  readonly Shortcuts?: ComponentType<{ readonly parts: FrameParts; readonly onClose: () => void }>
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
