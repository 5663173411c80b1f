import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { OpenScope } from '#renderer/model/repositories/stepsForEachScope.ts'
import type { FramePanel, Place } from '#shared/places/place.ts'

import type { ScopePage } from '../places/scopePage.ts'
import type { Screen, ScreenSession } from '../places/screenOf.ts'
import type { MovedBy } from '../sources/sourceScreens.ts'

/** Everything that moves the app to a place, and what the screen shows now. */
export interface ShellMoves {
  /** Without a scope the place is in the open one, else in the home that stands. */
  openSomewhere(to: Partial<Place>, options?: { readonly by?: 'provider' }): void
  openBlock(block: string, evaluation?: string): void
  /** Closes a page of the organisation that stands over the open scope. */
  leaveOver(): void
  readonly orgPageRequest?: OrgPageRequest
  /** The screens tell which page of the organisation is up, and on which record. */
  setOrgPage(page?: string, record?: string): void
  readonly screen?: Screen
  screenNow(): Screen
  selectedNow(): string | undefined
  readonly movedBy: MovedBy
  openSession(): OpenSession | undefined
  registerAgentSession(session: OpenSession | undefined): void
  readonly driving: Driving
  /** The person stops the agent. */
  stop(): void
  setPanel(panel: FramePanel | undefined): void
  lookAgain(): void
}

/** A page that the home is asked to show; the same page asked again is a new request. */
export interface OrgPageRequest {
  readonly page: string
  readonly nonce: number
  readonly select?: string
  readonly evaluation?: string
  /** Closing the page goes back to where it was asked from. */
  readonly returns?: true
  readonly finding?: string
  readonly field?: string
}

/** The open scope, as the shell reads, changes and moves it. */
export interface OpenSession extends OpenScope, ScreenSession {
  show(to: ScopePage): void
  save(): Promise<void>
  settled(): boolean
  ancestorDecisions(): readonly Decision[]
  readonly renderer: { selected(): string | undefined }
}

/** An agent that moves the app, until it ends or the person stops it. */
export interface Driving {
  readonly session?: {
    readonly client?: string
    readonly purpose?: string
    readonly since: string
    readonly calls: number
  }
  readonly stopped?: unknown
}
