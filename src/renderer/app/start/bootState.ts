import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'
import type { Landing } from '#renderer/shell/places/landing.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import type { Shell } from '#renderer/shell/sources/shell.ts'
import type {
  Connect,
  PageLocation,
  RecentSource,
  registeredConnects,
} from '#renderer/shell/sources/sourceProvider.ts'

import type { ClosingLoses } from './closingLoses.ts'

export type Way = ReturnType<typeof registeredConnects>[number]

/** Where this page keeps work, and how it came there. Each drawing of the app reads it as it is then. */
export interface BootState {
  /** The shell that the page began with. */
  beneath: Shell
  /** The shell over the source that is open. */
  shell: Shell
  /** Another source than that of the start was opened. */
  sourced: boolean
  /** The preferences as they were last read, or chosen since. */
  stored: StoredPreferences
  openedBy: OpenedBy | undefined
  recents: readonly RecentSource[]
  /** The one way back, while there is one. */
  choseFrom: ChoseFrom | undefined
  visit: VisitUnderway | undefined
  readonly ways: readonly Way[]
  readonly closing: ClosingLoses
  /** Absent while no example comes with the app. */
  readonly examples: Examples | undefined
  /** Draws the app as the state is now. */
  render(landing?: Landing, failed?: SourceFailure): void
}

/** The way by which the open source was opened, so that it can be remembered again. */
interface OpenedBy {
  readonly way: Way
  readonly opening: unknown
}

export interface ChoseFrom extends Pick<BootState, 'openedBy' | 'shell' | 'sourced' | 'stored'> {
  readonly way: Way
}

/** A source that did not open, and the text key that says so. */
export interface SourceFailure {
  readonly cause: unknown
  readonly key?: string | undefined
}

export interface VisitUnderway {
  readonly offer: ExampleOffer
  readonly from: Pick<BootState, 'openedBy' | 'shell' | 'sourced'>
  /** The page began here, so nothing was put back yet for the source underneath. */
  readonly sinceStart?: true
  /** The organisation that was left holds work, beside which the example would be filed. */
  readonly holdsWork?: true
  readonly asking?: true
}

/** The organisations that come with the app, and how one is kept. */
export interface Examples {
  readonly offers: readonly ExampleOffer[]
  /** Whether an organisation already holds work. */
  keepAsks(scopes: Shell['repositories']['scopes']): Promise<boolean>
  /** Copies a visit over; answers the new scope under which it was filed, where there was work before. */
  keepVisit(
    visited: Shell['repositories'],
    into: Shell['repositories'],
    example: Pick<ExampleOffer, 'key' | 'label' | 'path'>,
    reason: string,
  ): Promise<{ readonly under?: string }>
}

export function pageLocation(): PageLocation {
  const { href, search, hash } = location
  return { href, search, hash }
}

/** The way that the host's own menu offers. */
export function hostWay({ ways }: Pick<BootState, 'ways'>): Way | undefined {
  return ways.find(({ connect }) => connect.hostMenu)
}

export function isPossible({ connect }: { readonly connect: Pick<Connect, 'possible'> }): boolean {
  return connect.possible?.() !== false
}

export function report(
  { shell }: Pick<BootState, 'shell'>,
  level: DiagnosticsReport['level'],
  where: string,
  message: string,
  cause?: unknown,
): void {
  shell.diagnostics.report({ level, where, message, ...(cause !== undefined && { cause }) })
}
