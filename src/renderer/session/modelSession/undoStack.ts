import { isTypedOverNewer } from '#renderer/kit/drafts/writeTyped.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { Fold, SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'

export const HISTORY_CAP = 200

/** A change with its turn among all that were applied: what came after it was written since. */
export interface AppliedFold extends Fold {
  readonly turn: number
}

export interface AppliedStep extends SessionStep {
  readonly folds: readonly AppliedFold[]
}

export interface UndoStack {
  /** The oldest first, as in `future`. */
  readonly past: readonly AppliedStep[]
  readonly future: readonly AppliedStep[]
  /** The ids of changes that their source has yet to take. */
  readonly unsettled: ReadonlySet<string>
}

export const EMPTY_STACK: UndoStack = { past: [], future: [], unsettled: new Set() }

type StepMarks = Pick<SessionStep, 'at' | 'barrier' | 'by' | 'coalesce' | 'origin' | 'unattended' | 'via'>

/** What a command says of its step. */
export type CommandMarks = StepMarks & {
  readonly stepId?: string
  readonly undoable?: boolean
  readonly movedUnder?: true
}

export function marksOf({ coalesce, undoable, origin, barrier, unattended }: Command): CommandMarks {
  return {
    at: Date.now(),
    ...given({ coalesce, undoable }),
    // Only what comes in from elsewhere is remote: such a step is written by whoever made it.
    ...(origin !== undefined && origin !== 'remote' && { origin }),
    ...(typeof barrier === 'string' && { barrier }),
    ...(unattended === true && { unattended }),
    ...(isTypedOverNewer() && { movedUnder: true }),
  }
}

export const isOwn = ({ origin }: Pick<SessionStep, 'origin'>) => origin !== 'remote'

export function newestOwn({ past }: UndoStack): AppliedStep | undefined {
  return past.findLast(isOwn)
}

/** The stack with the change on top: a step of its own, or part of the last one where it belongs to that. */
export function withChange(
  stack: UndoStack,
  fold: AppliedFold,
  { undoable: _, movedUnder: __, stepId, ...marks }: CommandMarks & Pick<AppliedStep, 'stepId'>,
  summary: () => ActivityLine,
): { readonly step: AppliedStep; readonly stack: UndoStack } {
  const { past } = stack
  const top = joinedBy(stack, marks)
  const step = top
    ? { ...withFolds(top, [...top.folds, fold]), at: marks.at }
    : { stepId, ...ofFolds([fold]), ...marks, summary: summary() }
  return { step, stack: { ...stack, past: [...(top ? past.slice(0, -1) : past), step] } }
}

/** The entry on top, when a change with these marks belongs to it. A change that cannot be undone stands alone. */
function joinedBy({ past }: UndoStack, { coalesce, barrier }: StepMarks): AppliedStep | undefined {
  const top = past.at(-1)
  return coalesce !== undefined && barrier === undefined && top?.coalesce === coalesce ? top : undefined
}

export function withFolds<Step extends AppliedStep>(step: Step, folds: readonly AppliedFold[]): Step {
  return { ...step, ...ofFolds(folds) }
}

function ofFolds(folds: readonly AppliedFold[]): Pick<AppliedStep, 'commands' | 'folds' | 'inverses'> {
  return {
    folds,
    commands: folds.flatMap(({ commands }) => commands),
    inverses: folds.toReversed().flatMap(({ inverses }) => inverses),
  }
}

/** What others have written since the step was made, or undone. */
export function writtenSince({ past }: UndoStack, { folds }: AppliedStep): readonly Command[] {
  const begun = Math.min(...folds.map(({ turn }) => turn))
  return past
    .filter((step) => !isOwn(step))
    .flatMap((step) => step.folds)
    .filter(({ turn }) => turn > begun)
    .flatMap(({ commands }) => commands)
}

export function withoutSteps(stack: UndoStack, steps: readonly AppliedStep[]): UndoStack {
  const gone = new Set(steps)
  return { ...stack, past: stack.past.filter((step) => !gone.has(step)) }
}

export function unsettledWith(stack: UndoStack, changeId: string): UndoStack {
  return { ...stack, unsettled: new Set([...stack.unsettled, changeId]) }
}

export function settledBy(stack: UndoStack, changeIds: readonly string[]): UndoStack {
  const unsettled = new Set(stack.unsettled)
  for (const id of changeIds) unsettled.delete(id)
  return trimmed({ ...stack, unsettled })
}

/** Cuts the oldest entries past the cap, but none that its source has yet to take, nor any that is newer. */
export function trimmed(stack: UndoStack): UndoStack {
  const cut = Math.min(stack.past.length - HISTORY_CAP, firstUnsettled(stack))
  return cut > 0 ? { ...stack, past: stack.past.slice(cut) } : stack
}

/** The place of the oldest entry that its source has yet to take; past the end where it has taken all. */
function firstUnsettled({ past, unsettled }: UndoStack): number {
  const at = past.findIndex(({ folds }) => folds.some(({ changeId }) => unsettled.has(changeId)))
  return at < 0 ? past.length : at
}

/**
 * What the person has made since the first change that its source has yet to take. All of it is put on top again, or an
 * older change would come on top of a newer one, and be the first that they take back.
 */
export function sinceUnsettled(stack: UndoStack): readonly AppliedStep[] {
  return stack.past.slice(firstUnsettled(stack)).filter(isOwn)
}
