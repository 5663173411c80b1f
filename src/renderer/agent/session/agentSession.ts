import type { Command } from '#renderer/model/commands/command.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import type { IdPolicy } from '#renderer/model/lists/ids.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { AnalysisChange, LandedAnalysis } from '#renderer/model/repositories/landAnalysis.ts'
import type { LandedInScopes } from '#renderer/model/repositories/landInScopes.ts'
import type { OpenScope } from '#renderer/model/repositories/stepsForEachScope.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { AgentTree } from './agentTree.ts'
import type { RendererOperations } from './rendererOperations.ts'

/**
 * The open scope, as agents read and change it: with the rules, the history and the storage of the person's own
 * session. Every function answers for the moment at which it is called.
 */
export interface AgentSession extends OpenScope {
  activeDiagramId(): string
  ancestorDecisions(): readonly Decision[]
  readonly tree: AgentTree
  /** Goes up with every step, also from one opening of the scope to the next. No revision of a store. */
  revision(): number
  /** The oldest first. */
  history(): readonly PastStep[]
  /** Makes one undo step. Nothing when the change was refused. */
  dispatch(command: Command, options?: { readonly activeDiagramId?: string }): unknown
  /** Takes back the newest step that is not somebody else's. */
  undo(): void
  /** Takes back the agent's newest steps as one; answers whether it did. */
  undoRun?(of?: { readonly since: number }): boolean
  /** Ends when the scope is written, and fails where it could not be. */
  save(): Promise<unknown>

  images(): readonly ImageEntry[]
  /** Absent where no pictures are kept. */
  addImage?(picture: { readonly file: string; readonly url: string }): Promise<unknown>

  readonly ids: IdPolicy
  makeId(prefix: string): string
  today(): string
  readonly translate: Translate

  /** Absent until the register was read. */
  people(): readonly RegisterEntry[] | undefined
  /** The person the agent acts for, by their id in the register. */
  me(): string | undefined
  /** The account that the source is signed in with. */
  account(): Account | undefined
  /** Whether comments of others may be removed here. Absent where the source has no say in it. */
  mayModerate?(): boolean
  /** Why this part of a record cannot be kept here yet, in English. */
  unkept(part: string): string | undefined

  /** What happened to one record, in this scope or another. Nothing where no history is kept. */
  changesOf?(
    about: RecordReference,
    elsewhere: string | undefined,
    limit: number,
  ): Promise<RecordChanges | undefined>
  /** Changes the analysis of several scopes, all or none. Absent where only the open scope can be written, as in a script. */
  landAnalysis?(paths: readonly string[], change: AnalysisChange): Promise<LandedAnalysis>
  /** The same for steps that are worked out already. */
  landInScopes?(steps: ReadonlyMap<string, readonly Command[]>): Promise<LandedInScopes>
  /** Gives scopes the type of the unit that serves them; answers the paths of those that now have it. */
  followScopeTypes?(typeByPath: ReadonlyMap<string, string>): Promise<readonly string[]>

  /** Absent in a script. */
  readonly renderer?: RendererOperations
  /** A script tries its changes on a copy of the scope, and of no other. */
  readonly inScript?: true
  /** Nothing is drawn where the app runs. */
  readonly noScreen?: true
}

export interface Account {
  readonly id: string
  /** Absent where the source does not say it. */
  readonly name?: string
}

/** A step of the scope's history, as far as agents are told of it. */
export interface PastStep {
  readonly stepId: string
  /** In milliseconds. */
  readonly at: number
  readonly commands: readonly Command[]
  readonly inverses: readonly Command[]
  readonly summary: ActivityLine
  /** Absent for the person here. */
  readonly origin?: string
  readonly by?: string
  readonly via?: string
  readonly unattended?: true
  /** The text key that says why it cannot be undone here. */
  readonly barrier?: string
}

interface RecordChanges {
  readonly changes: readonly {
    readonly at: number
    readonly by: string
    readonly via?: string
    readonly what: string
  }[]
  readonly more: boolean
}
