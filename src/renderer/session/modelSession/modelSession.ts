import type { Command } from '#renderer/model/commands/command.ts'
import type { Model, StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { IdPolicy } from '#renderer/model/lists/ids.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import type { PublishedSteps, SessionChange, SessionStep } from '#renderer/shell/sources/scopeSession.ts'

/** The working copy of the open scope. Every change to its model goes through here. */
export interface ModelSession {
  readonly model: StoredModel
  readonly activeDiagramId: string
  setActiveDiagramId(id: string): void
  readonly ids: IdPolicy
  /** The board editor is mounted afresh whenever it changes. */
  readonly editorKey: number
  readonly logoLibrary: readonly LogoEntry[]
  setLogoLibrary(next: Next<readonly LogoEntry[]>): void
  readonly imageLibrary: readonly ImageEntry[]
  setImageLibrary(next: Next<readonly ImageEntry[]>): void
  /** The unit type that the scope says it is of. */
  readonly unitTypeId: string | undefined
  setUnitType(id: string): void
  readonly readOnly: boolean
  /** Whether the change may be made; a no has already been told to the person. */
  mayChange(command?: Command): boolean
  /**
   * Makes a change: one command is one undo step. Answers the new model, the same one when nothing changed,
   * or nothing when it was refused, which the person has then been told. Callers pass that answer on.
   */
  dispatch(command: Command, options?: { readonly activeDiagramId?: string }): StoredModel | undefined
  undo(): void
  redo(): void
  /** Takes back the newest steps, given newest first, as one. */
  undoRun(steps: readonly SessionStep[]): boolean
  readonly steps: SessionSteps
  readonly canUndo: boolean
  readonly canRedo: boolean
  /** What can be undone, the oldest first. */
  history(): readonly SessionStep[]
  /** Counts up with every change of the model. */
  revision(): number
  onLayoutSettled(diagramId: string): void

  /** The values of this moment; those above are of the last render. */
  current(): StoredModel
  indexed(): Model
  currentActiveId(): string
  currentLibrary(): readonly LogoEntry[]
  currentImages(): readonly ImageEntry[]
  currentUnitType(): string | undefined
  /** The revision of the scope that was opened, or adopted since. */
  openedFrom(): string | undefined

  snapshot(): SessionSnapshot
  /**
   * Takes a whole scope in place of this one. The steps in `keep` are put on top of it and stay unwritten;
   * answers those that no longer fit.
   */
  adopt(scope: AdoptedScope, relayout: boolean, keep?: readonly JournalStep[]): readonly RefusedStep[]
  /** Hears that another model stands in the session, before `adopt` returns. */
  onAdopted(listener: () => void): () => void
  readonly journal: StepJournal
}

export type Next<T> = T | ((current: T) => T)

interface SessionSteps extends PublishedSteps {
  /** Hears every change but those that stay off the undo stack. */
  onChange(listener: (change: SessionChange) => void): () => void
  /** Hears those too: whatever a source that sends steps has to send. */
  onPublish(listener: (change: SessionChange) => void): () => void
  /** Hears every undo and redo, whoever asked for it. */
  onTurned(listener: () => void): () => void
  onRenamed(listener: (ids: Readonly<Record<string, string>>) => void): () => void
}

/** The scope as it stands in the session. */
export type SessionSnapshot = Omit<ScopeSnapshot, 'id' | 'revision' | 'updatedAt' | 'images'> & {
  readonly id?: string
  readonly images: readonly ImageEntry[]
}

/** A scope as it is opened, from its store or from a file. */
export type AdoptedScope = Omit<ScopeSnapshot, 'id' | 'revision' | 'images'> &
  Partial<Pick<ScopeSnapshot, 'id' | 'revision' | 'images'>>

/** The steps that no write has taken yet, in the order in which they were made. */
export interface StepJournal {
  unwritten(): readonly JournalStep[]
  /** Drops the steps with these ids; those made during the write stay. */
  written(stepIds: readonly string[]): void
  /** How often another scope was adopted: what was known of the stored one is then stale. */
  adopted(): number
}

export interface JournalStep extends Step {
  /** Nobody asked for it. */
  readonly unattended?: true
}

export interface RefusedStep {
  readonly step: JournalStep
  readonly reason: string
}
