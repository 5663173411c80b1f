import type { Command } from '#renderer/model/commands/command.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { Model, StoredModel } from '#renderer/model/kinds/workingModel.ts'

/** The open scope, as the source that keeps it sees it: one record for each model that stands in the session. */
export interface ScopeSession {
  /** Its address. Somebody may file it elsewhere while it is open; it is then bound once more. */
  readonly scope: string
  /** Stays the same wherever it is filed. */
  readonly id?: string
  /** The revision at which its model was read. */
  readonly openedFrom?: string
  readonly steps: PublishedSteps
  /** Changes the scope as the person does; answers the model, or nothing when the change was refused. */
  dispatch(command: Command): StoredModel | undefined
  current(): StoredModel
  indexed(): Model
  /** What the person could undo, the oldest first. */
  history(): readonly SessionStep[]
  /** Counts up with every change of the model. */
  revision(): number
  /** The source tells the names of the other people in this scope. */
  alsoHere(names: readonly string[]): void
  /** Writes what is not yet written. */
  flush(): Promise<void>
}

/** By this a source sends the steps made here, and lands those made elsewhere. */
export interface PublishedSteps {
  /** Hears every change of the model that was made here, and those of others as they land. */
  onChange(listener: (change: SessionChange) => void): () => void
  /** Answers the model, or nothing when the step was refused. */
  applyExternal(command: Command, from: StepFrom): StoredModel | undefined
  /** Answers the ids of the changes that are on the model now. One that no longer fits is left out. */
  rebase(run: RebaseRun): readonly string[]
  /** These changes have been taken, and will not be put on again. */
  settled(changeIds: readonly string[]): void
  /** Records that were made here have other ids now: the new id for each old one. */
  renamed(ids: Readonly<Record<string, string>>): void
}

export interface MadeChange {
  readonly changeId: string
  readonly commands: readonly Command[]
}

/** One change as it was applied. */
export interface Fold extends MadeChange {
  /** Undo the change when applied in their order. */
  readonly inverses: readonly Command[]
}

/** One entry of the undo or the redo stack. */
export interface SessionStep {
  readonly stepId: string
  /** The oldest first; several where later changes joined the step. */
  readonly folds: readonly Fold[]
  readonly commands: readonly Command[]
  readonly inverses: readonly Command[]
  /** In milliseconds: when its newest fold was made. */
  readonly at: number
  readonly summary: ActivityLine
  readonly coalesce?: string
  /** Absent for the person here; "remote" for a step made elsewhere. */
  readonly origin?: string
  readonly by?: string
  /** The program through which a step from elsewhere came. */
  readonly via?: string
  /** Nobody asked for it. */
  readonly unattended?: true
  /** The text key that says why it cannot be undone here. */
  readonly barrier?: string
}

export interface SessionChange extends Fold {
  readonly kind: 'step' | 'undo' | 'redo'
  /** The entry of the history that it made, joined or moved. */
  readonly stepId: string
  readonly at: number
  readonly revision: number
  readonly origin?: string
  readonly by?: string
  readonly unattended?: true
  /** What was edited had changed under the person. */
  readonly movedUnder?: true
}

interface StepFrom {
  readonly by: string
  readonly at?: number
  readonly stepId?: string
  readonly via?: string
}

/** Puts the changes made here on the model anew, on top of what their source says that everybody has. */
export interface RebaseRun {
  /** In their order: those that are on the model, and those that come on it now. */
  readonly ours: readonly MadeChange[]
  /** The ids of those that stay off. */
  readonly leave?: readonly string[]
  /** The model without any of them. */
  readonly beneath: Model
  /** Lands a step from elsewhere on that. */
  between?(): void
}
