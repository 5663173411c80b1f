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
  rebase(run: RebaseRun): RebaseReport
  /** These changes have been taken, and need not be put on again. */
  settled(changeIds: readonly string[]): void
  /** Records that were made here have other ids now: the new id for each old one. */
  renamed(ids: Readonly<Record<string, string>>): void
}

/** One change as it was applied. */
export interface Fold {
  readonly changeId: string
  readonly commands: readonly Command[]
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

export interface SessionChange {
  readonly kind: 'step' | 'undo' | 'redo'
  readonly changeId: string
  /** The entry of the history that it made, joined or moved. */
  readonly stepId: string
  readonly commands: readonly Command[]
  /** Undo the change when applied in their order. */
  readonly inverses: readonly Command[]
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

/** Takes own changes off the model, lets a step from elsewhere land, and puts them on again. */
export interface RebaseRun {
  /** Of steps or of single changes. */
  readonly stepIds: readonly string[]
  /** Changes that the session may no longer hold. */
  readonly steps?: readonly Fold[]
  /** The model without the run, where the source knows it. What undoes a change may take others' along with it. */
  readonly beneath?: Model
  /** Lands the step from elsewhere while the run is off the model. */
  between?(): void
  /** The change that comes back beneath the others. */
  readonly first?: string
  /** The ids of changes that stay off. */
  readonly leave?: readonly string[]
}

export interface RebaseReport {
  /** The ids of the changes that are on the model again. */
  readonly reapplied: readonly string[]
  readonly dropped: readonly DroppedChange[]
  readonly unknown: readonly string[]
  /** Those of the run's own `steps` that are on again, with what undoes them now. */
  readonly supplied: readonly Fold[]
  /** The run could not be taken off, and nothing moved. */
  readonly refused?: string
}

export interface DroppedChange {
  readonly changeId: string
  readonly reason: string
  readonly stepId?: string
}
