import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { TypeLink } from '#renderer/model/organisation/servedScopes.ts'

import type { SaveStatus } from '../sources/providerParts.ts'
import type { SessionStep } from '../sources/scopeSession.ts'
import type { SourceActivity } from '../sources/sourceProvider.ts'

/** What the screen that is up tells the frame of itself: where it is, and what it can do. */
export type ScreenFacts = WorkspaceFacts | HomeFacts

interface FactsOfBoth {
  readonly path: string
  /** As the screen is headed. */
  readonly name: string
  readonly bands?: readonly (BandProps & { id: string })[]
}

/** Told by the bar of an open scope. */
export interface WorkspaceFacts extends FactsOfBoth {
  readonly kind: 'workspace'
  /** Both are absent while nothing may be changed, or while a view is looked at on another day. */
  readonly undo?: HistoryStep
  readonly redo?: HistoryStep
  readonly status: SaveStatus
  readonly savedAt?: number
  readonly saveFailed?: boolean
  readonly notWritten?: NotWritten
  readonly publishesSteps?: boolean
  /** The source says itself, in its own words, whether the work is saved. */
  readonly sourceStatus?: boolean
  /** The names of others who work in the same scope. */
  readonly alsoHere?: readonly string[]
  /** What was done in this window. */
  readonly activity?: SessionActivity
  /** What the source and the history keep of the scope. */
  recentActivity?(): Promise<readonly SourceActivity[] | undefined>
  readonly activityKept?: boolean
  /** A landscape or a container board is up, with no page over it. */
  readonly boardUp?: boolean
  readonly workTrouble?: WorkTrouble
  showShortcuts?(): void
  /** What an agent has done here since then, in milliseconds. Nothing when no step in the history is its own. */
  agentRun?(since: number): AgentRun | undefined
}

/** The steps of the open scope that can be undone, the oldest first, and whenever they have changed. */
export interface SessionActivity {
  steps(): readonly SessionStep[]
  onChange(listener: () => void): () => void
}

/** Told by the home of the organisation or of a scope. */
export interface HomeFacts extends FactsOfBoth {
  readonly kind: 'home'
  readonly undo?: HistoryStep
  readonly redo?: undefined
  typeLink?(path: string): TypeLink | undefined
  /** The first page of an empty organisation is up, which has no tree to show. */
  readonly bare?: boolean
  /** Present where the home may be written. */
  onNewView?(): void
  readonly views?: readonly StoredDiagram[]
}

interface HistoryStep {
  readonly can: boolean
  run(): void
  /** What it takes back, in words. */
  readonly name?: string
}

/** Changes that the source refused or could not take. */
export interface NotWritten {
  readonly rows: readonly ActivityLine[]
  readonly cause?: unknown
  /** Answers whether the work has landed now. */
  retry(): Promise<boolean>
  putBack(): void
}

export interface WorkTrouble {
  readonly title: string
  readonly body: string
  readonly acts: readonly { readonly label: string; run(): void; readonly testId?: string }[]
}

export interface AgentRun {
  readonly steps: number
  /** How many of them can be taken back: the newest, up to what somebody else did. */
  readonly newest: number
  undo?(): void
  /** In place of undo where steps travel at once. */
  putBack?(): void
}
