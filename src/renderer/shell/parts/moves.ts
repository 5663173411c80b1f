import type { AgentSession } from '#renderer/agent/session/agentSession.ts'
import type { DrivingState } from '#renderer/agent/session/driving.ts'
import type { RendererOperations } from '#renderer/agent/session/rendererOperations.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'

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
  /** Whether an agent moves the app, until it ends or the person stops it. */
  readonly driving: DrivingState
  /** The person stops the agent. */
  stop(): void
}

export interface Going {
  /** What is up stays under the place, and closing it comes back there. */
  readonly over?: boolean
  /** Absent is the person. */
  readonly by?: MovedBy | undefined
  /** The place says all of how it is to be looked at, as the window's history does. */
  readonly asWritten?: true
  /** Called when the person chooses to stay with their work. */
  readonly stay?: (() => void) | undefined
  /** Called once the place is up. */
  readonly arrived?: () => void
}

/** The open scope, as the shell and agents read, change and move it. */
export interface OpenSession extends AgentSession {
  /** As it stands now, written or not. */
  snapshot(): Pick<ScopeSnapshot, 'activeDiagramId' | 'model' | 'path'>
  showView(id: string): void
  readonly renderer: RendererOperations
}
