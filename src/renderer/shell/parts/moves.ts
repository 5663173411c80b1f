import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { OpenScope } from '#renderer/model/repositories/stepsForEachScope.ts'
import type { Place } from '#shared/places/place.ts'

import type { Screen } from '../places/screenOf.ts'
import type { MovedBy } from '../sources/sourceScreens.ts'

/** Everything that moves the app to a place. */
export interface ShellMoves {
  /** The one road of every move. Without a scope the place is in the one that is up. */
  go(to: Partial<Place>, how?: Going): void
  /** Leaves the page that is up for what it stands over. */
  close(): void
  /** Reads the open scope again, which makes its screen anew. */
  readAgain(): void
  /** For sources, agents and titles; where the person is says the frame. */
  screenNow(): Screen
  readonly driving: Driving
  /** The person stops the agent. */
  stop(): void
}

export interface Going {
  /** What is up stays under the place, and closing it comes back there. */
  readonly over?: boolean
  /** Absent is the person. */
  readonly by?: MovedBy | undefined
  /** Called when the person chooses to stay with their work. */
  readonly stay?: (() => void) | undefined
}

/** The open scope, as the shell reads, changes and moves it. */
export interface OpenSession extends OpenScope {
  /** As it stands now, written or not. */
  snapshot(): Pick<ScopeSnapshot, 'activeDiagramId' | 'model' | 'path'>
  showView(id: string): void
  save(): Promise<void>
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
