import type { ComponentType } from 'react'

import type { CarriedPeople, CarriedScope } from '#renderer/model/repositories/interchange.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { AppCommand, ThemeMode, ZoomStep } from '#shared/appCommands/appCommand.ts'

import type { Landing } from '../places/landing.ts'
import type { PreferencesStore } from '../preferences/preferences.ts'
import type { StoredPreferences } from '../preferences/storedPreferences.ts'
import type { ProviderParts, SourceDescriptor } from '../sources/providerParts.ts'
import type { HostParts } from '../sources/shell.ts'
import type {
  ChosenDestination,
  MenuLine,
  MenuAsked,
  RecentSource,
  SourceProvider,
} from '../sources/sourceProvider.ts'
import type { SourceScreenProps } from '../sources/sourceScreens.ts'

/** What the start of the page hands to the root of the app, anew whenever the source changes. */
export interface AppProps extends Pick<HostParts, 'agent' | 'diagnostics' | 'documents' | 'hostControls'> {
  readonly repositories: Repositories
  readonly preferences: PreferencesStore
  readonly source: SourceDescriptor
  readonly boot: Boot
  readonly provider: ProviderProps
  readonly host?: HostProps
  readonly examples: readonly ExampleOffer[]
  onVisitExample(example: ExampleOffer): void
  readonly offersFirstRun: boolean
  /** Only while an example is looked at. */
  readonly visiting?: Visit
  /** An id that this page has not given before. */
  makeId(prefix: string): string
}

/** Read once, as the app is mounted. */
export interface Boot extends Landing {
  readonly initialPreferences?: StoredPreferences
  readonly browserLanguages?: readonly string[] | string
  /** Why the source that was asked for did not open. */
  readonly sourceFailure?: unknown
  readonly sourceFailureKey?: string
}

/** What the open source and the registered providers bring. */
export interface ProviderProps
  extends
    Pick<
      ProviderParts,
      | 'accent'
      | 'attachments'
      | 'cannotKeep'
      | 'changes'
      | 'comments'
      | 'drawingOrigin'
      | 'historyKept'
      | 'historyNoteKey'
      | 'onScopeSession'
      | 'own'
      | 'pendingSteps'
      | 'people'
      | 'publishesSteps'
      | 'readOnlyAt'
      | 'sayings'
      | 'shareAddress'
      | 'writeAfterMs'
    >,
    Pick<
      SourceProvider,
      | 'agentPanel'
      | 'barButton'
      | 'chip'
      | 'chipFace'
      | 'chipPanel'
      | 'connected'
      | 'frame'
      | 'pages'
      | 'preferencesPanel'
      | 'problemAction'
      | 'recentActivity'
      | 'yourWork'
    > {
  readonly status?: ProviderParts['sourceStatus']
  readonly onWork?: ProviderParts['onSourceWork']
  readonly keepFailure?: ProviderParts['sourceFailure']
  /** The text key that says where work is stored. */
  readonly description?: string
  readonly chrome: readonly { readonly kind: string; readonly chrome: ComponentType<SourceScreenProps> }[]
  readonly menu: readonly { readonly kind: string; menu(asked: MenuAsked): readonly MenuLine[] }[]
  readonly waysIn: readonly WayIn[]
  /** The person has yet to say where work is to be kept. */
  readonly sourceNeeded: boolean
  /** Goes back to where work was kept before. */
  back?(): void
  destination?(): Promise<ChosenDestination | undefined>
}

/** One way to a place that keeps work, as screens offer it. */
export interface WayIn {
  readonly kind: string
  readonly labelKey: string
  readonly firstLabelKey?: string
  readonly introKey?: string
  onConnect(): void
  /** Another label for what is open now, or null for no offer. */
  offer?(source: SourceDescriptor): { readonly labelKey: string } | null | undefined
  readonly hostMenu?: true
  readonly required?: true
  readonly recent?: readonly RecentSource[]
  onReopen?(key: string): void
}

/** The window's host; in a browser tab most of it is absent. */
export interface HostProps extends Partial<Pick<HostParts, 'updateSettings' | 'windowChrome'>> {
  /** Hears the commands of the host's menu; answers how to stop. */
  commands?(listener: (command: AppCommand) => void): () => void
  readonly hostMenu?: boolean
  onUnsavedWork?(holds: boolean): void
  onRefusedWork?(count: number): void
  onLeaveAnyway?(): void
  onKeepWriting?(): void
  onThemeMode?(mode: ThemeMode): void
  onWindowZoom?(how: ZoomStep): void
  onLanguage?(language: string): void
  onScopeOpen?(open: boolean, can: { readonly picture: boolean }): void
  readonly onTitle?: HostParts['showTitle']
}

/** An organisation to look around in, which comes with the app. */
export interface ExampleOffer {
  /** As the address of a visit names it. */
  readonly key: string
  /** Where it is filed when it is kept beside other work. */
  readonly path: string
  readonly label: string
  /** A sentence on what is to be seen in it. */
  readonly descriptionKey: string
  load(): Promise<ExampleWork>
}

export interface ExampleWork extends CarriedPeople {
  /** The example's own top scope first, then those below it. */
  readonly scopes: readonly CarriedScope[]
}

export interface Visit {
  readonly name: string
  /** The organisation that was left for the example holds work of its own. */
  readonly holdsWork?: true
  onKeep(): void
  onLeave(): void
  readonly asking?: { onKeep(): void; onCancel(): void }
}
