import type { ComponentType } from 'react'

import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { BroughtIn, CarriedPeople, CarriedScope } from '#renderer/model/repositories/interchange.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { registerSourcePage } from '#shared/places/pages.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Said } from '../places/landing.ts'
import type { StoredPreferences } from '../preferences/storedPreferences.ts'
import type {
  ProviderParts,
  SourceChanges,
  SourceDescriptor,
  SourceSayings,
  StatusOfWork,
} from './providerParts.ts'
import type { ScopeSession } from './scopeSession.ts'
import type { Diagnostics, Shell } from './shell.ts'
import type {
  BarButtonProps,
  ChipFaceProps,
  SourceFrame,
  SourcePage,
  SourceScreenProps,
} from './sourceScreens.ts'

/** A kind of place in which work can be kept. */
export interface SourceProvider<Opening = unknown> extends SourceSayings {
  /** The `provider` of every source that it opens. */
  readonly kind: string
  /** Without a way in it is never offered to the person. */
  readonly connect?: Connect<Opening>
  open(opening: Opening, base: OpeningBase): ProviderParts | Promise<ProviderParts>
  readonly statusOf?: StatusOfWork
  /** Drawn among the app's notices, whichever source is open. */
  readonly chrome?: ComponentType<SourceScreenProps>
  /** Lines for the app's overflow menu. */
  menu?(asked: MenuAsked): readonly MenuLine[]
  /** Names the place in the bar, where it has more to say than its label. */
  chip?(): SourceChip | undefined
  readonly chipFace?: ComponentType<ChipFaceProps>
  readonly chipPanel?: ComponentType<SourceScreenProps & { close(): void }>
  /** Joins the dialog that connects an agent. */
  readonly agentPanel?: ComponentType<{ readonly session?: ScopeSession | undefined }>
  readonly pages?: readonly SourcePage[]
  readonly frame?: SourceFrame
  readonly yourWork?: ComponentType<SourceScreenProps>
  readonly preferencesPanel?: ComponentType<Pick<SourceScreenProps, 'notify' | 'own'>>
  readonly barButton?: ComponentType<BarButtonProps>
  readonly problemAction?: ProblemAction
  /** Everybody's steps on a scope. */
  recentActivity?(scope: string): Promise<readonly SourceActivity[]> | undefined
  /** The tree is not read while the place is out of reach. */
  connected?(): boolean
  /** Asks for a place to put a copy in. */
  destination?(): Promise<Destination<Opening> | undefined>
}

export interface OpeningBase {
  readonly diagnostics: Diagnostics
  readonly s?: Translate | undefined
  /** The shell of the moment; none at the very start. */
  readonly shell?: Shell
  /** The repositories of this browser, from which work can be brought. */
  readonly beneath?: Repositories
  /** Tells of what is written there, in whichever tab. */
  readonly changesBeneath?: SourceChanges | undefined
}

/** How a person comes to a place of this kind. */
export interface Connect<Opening = unknown> {
  readonly labelKey: string
  /** In place of the label on the first screen, with an introduction. */
  readonly firstLabelKey?: string
  readonly introKey?: string
  /** Said when the opening failed. */
  readonly failedKey?: string
  /** The way in of the host's menu and its recent places. */
  readonly hostMenu?: true
  /** Asks the person; nothing where they chose nothing. */
  open(): Promise<Opening | undefined>
  possible?(): boolean
  /** Whether this page needs a source of this kind before work can start. */
  required?(): boolean
  /** What is offered now: another label, or null for no offer at all. */
  offer?(now: {
    readonly source: SourceDescriptor
    readonly location: PageLocation
  }): { readonly labelKey: string } | null | undefined
  resume?(preferences: StoredPreferences): Promise<Opening | undefined>
  remember?(preferences: StoredPreferences, opening: Opening): StoredPreferences | Promise<StoredPreferences>
  forget?(preferences: StoredPreferences): StoredPreferences | Promise<StoredPreferences>
  recent?(): Promise<readonly RecentSource[]>
  reopen?(key: string): Promise<Opening | undefined>
  fromLocation?(location: PageLocation): Opening | undefined
}

export type PageLocation = Pick<Location, 'hash' | 'href' | 'search'>

export interface RecentSource {
  readonly key: string
  readonly label: string
}

interface MenuAsked {
  readonly session?: ScopeSession | undefined
  readonly readOnly: boolean
  open: SourceScreenProps['open']
}

export interface MenuLine {
  readonly key: string
  readonly labelKey: string
  onSelect(): void
  readonly disabled?: boolean
  readonly href?: string
  readonly divider?: boolean
}

export interface SourceChip {
  readonly label: string
  readonly tip?: string
}

export interface ProblemAction {
  readonly labelKey: string
  run(problem: SourceProblem): void
  available?(): boolean
}

/** What went wrong on the screen, for a report. */
export interface SourceProblem {
  readonly where: string
  readonly key?: string
  readonly message?: string
  readonly cause?: unknown
  /** ISO time. */
  readonly at: string
}

/** One step as the list of activity tells it. */
export interface SourceActivity {
  readonly summary: ActivityLine
  readonly at: number
  /** Absent where the log does not know it. */
  readonly stepId?: string
  /** Absent for a step of the reader's own, and for one that nobody made. */
  readonly by?: string
  readonly mine?: true
  readonly unattended?: true
  /** The agent through which it came. */
  readonly via?: string
}

/** A place chosen to put a copy of the work in. */
export interface Destination<Opening = unknown> {
  readonly name: string
  /** It holds work already. */
  readonly occupied: boolean
  readonly opening: Opening
  place(scopes: readonly CarriedScope[], people?: CarriedPeople): Promise<BroughtIn>
  read(address: string): Promise<CarriedScope | undefined>
}

/** A place that can become the open source, once the copy lies there. */
export interface ChosenDestination extends Omit<Destination, 'opening'> {
  /** The app that opens there says how the copy arrived. Answers false where the person stays here. */
  open(said: Said): Promise<boolean>
}

const providers = new Map<string, SourceProvider>()

/** Once for each kind, as the page's module loads: the first stands. Its pages become places. */
export function registerSourceProvider(provider: SourceProvider): void {
  if (providers.has(provider.kind)) return
  providers.set(provider.kind, provider)
  for (const { page, tabs } of provider.pages ?? []) registerSourcePage(page, tabs)
}

export function sourceProvider(kind: string): SourceProvider | undefined {
  return providers.get(kind)
}

const SAYINGS = [
  'describeKey',
  'labelKey',
  'whereKey',
  'removeKey',
  'riskKey',
  'unreadableKey',
  'keepFailedKey',
  'refusedWordKey',
] as const satisfies readonly (keyof SourceSayings)[]

/** Only the texts that the source's provider has of its own. */
export function sourceSayings({ provider: kind }: SourceDescriptor): SourceSayings {
  const provider = providers.get(kind)
  return Object.fromEntries(SAYINGS.flatMap((key) => (provider?.[key] ? [[key, provider[key]]] : [])))
}

export const registeredChrome = () => registered('chrome')
export const registeredMenus = () => registered('menu')
export const registeredConnects = () => registered('connect')

/** In the order in which the providers were registered. */
function registered<Name extends 'chrome' | 'connect' | 'menu'>(name: Name) {
  return [...providers.values()].flatMap((provider) => {
    const part = provider[name]
    return part ? [{ kind: provider.kind, [name]: part } as Registered<Name>] : []
  })
}

type Registered<Name extends keyof SourceProvider> = { readonly kind: string } & {
  readonly [Key in Name]-?: NonNullable<SourceProvider[Key]>
}
