import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { DroppedChange, Fold, RebaseReport, RebaseRun } from '#renderer/shell/sources/scopeSession.ts'

import { type AppliedFold, type AppliedStep, type UndoStack, withFolds } from './undoStack.ts'

/** The changes that a rebase takes off the model and puts on again. */
export interface PickedRun {
  /** The oldest first, those that only the run itself could supply before all others. */
  readonly folds: readonly Fold[]
  readonly supplied: ReadonlySet<string>
  readonly unknown: readonly string[]
  /** The entry that holds each change of the stack. */
  readonly stepOf: ReadonlyMap<string, AppliedStep>
}

export function pickRun({ past, beside }: UndoStack, { stepIds, steps = [] }: RebaseRun): PickedRun {
  const wanted = new Set(stepIds)
  const found = new Set<string>()
  const stepOf = new Map<string, AppliedStep>()
  const picked: AppliedFold[] = []

  for (const step of past) {
    const isWhole = wanted.has(step.stepId)
    if (isWhole) found.add(step.stepId)
    for (const fold of step.folds) {
      if (!isWhole && !wanted.has(fold.changeId)) continue
      found.add(fold.changeId)
      stepOf.set(fold.changeId, step)
      picked.push(fold)
    }
  }
  for (const fold of beside) {
    if (!wanted.has(fold.changeId)) continue
    found.add(fold.changeId)
    picked.push(fold)
  }

  const missing = stepIds.filter((id) => !found.has(id))
  const supplied = steps.filter(({ changeId }) => missing.includes(changeId))
  const suppliedIds = new Set(supplied.map(({ changeId }) => changeId))
  return {
    folds: [...supplied, ...picked.toSorted((one, other) => one.turn - other.turn)],
    supplied: suppliedIds,
    unknown: missing.filter((id) => !suppliedIds.has(id)),
    stepOf,
  }
}

type TakenOff = { readonly ok: true; readonly model: Model } | { readonly ok: false; readonly reason: string }

/** The model without the changes, the newest taken off first. */
export function takenOff(model: Model, folds: readonly Fold[]): TakenOff {
  let next = model
  for (const { inverses } of folds.toReversed()) {
    const answer = apply(next, transaction(inverses))
    if (!answer.ok) return answer
    next = answer.model
  }
  return { ok: true, model: next }
}

export interface PutOn {
  readonly model: Model
  /** With what undoes them now. */
  readonly folds: readonly Fold[]
  readonly dropped: readonly Omit<DroppedChange, 'stepId'>[]
}

/** The model with the changes made again in their order, but for those that no longer fit. */
export function putOn(model: Model, folds: readonly Fold[]): PutOn {
  let next = model
  const landed: Fold[] = []
  const dropped: Omit<DroppedChange, 'stepId'>[] = []
  for (const { changeId, commands } of folds) {
    const answer = apply(next, transaction(commands))
    if (answer.ok) {
      next = answer.model
      landed.push({ changeId, commands, inverses: [answer.inverse] })
    } else {
      dropped.push({ changeId, reason: answer.reason })
    }
  }
  return { model: next, folds: landed, dropped }
}

export function staying({ folds }: PickedRun, { first, leave = [] }: RebaseRun): readonly Fold[] {
  const isFirst = ({ changeId }: Fold) => Number(changeId === first)
  return folds
    .filter(({ changeId }) => !leave.includes(changeId))
    .toSorted((one, other) => isFirst(other) - isFirst(one))
}

export function reportOf({ stepOf, supplied, unknown }: PickedRun, { folds, dropped }: PutOn): RebaseReport {
  return {
    reapplied: folds.map(({ changeId }) => changeId),
    dropped: dropped.map((drop) => {
      const step = stepOf.get(drop.changeId)
      return { ...drop, ...(step && { stepId: step.stepId }) }
    }),
    unknown,
    supplied: folds.filter(({ changeId }) => supplied.has(changeId)),
  }
}

/** The stack while the run is off the model. */
export function stackWithout(stack: UndoStack, { folds, stepOf }: PickedRun): UndoStack {
  const lifted = new Set(stepOf.values())
  const ids = new Set(folds.map(({ changeId }) => changeId))
  return {
    ...stack,
    past: stack.past.filter((step) => !lifted.has(step)),
    beside: stack.beside.filter(({ changeId }) => !ids.has(changeId)),
  }
}

/** The entries that the run came from, with what is on the model again, on top of what has landed meanwhile. */
export function stackWith(
  stack: UndoStack,
  { folds, stepOf, supplied }: PickedRun,
  landed: readonly AppliedFold[],
): UndoStack {
  const picked = new Set(folds.map(({ changeId }) => changeId))
  const steps = [...new Set(stepOf.values())].flatMap((step) => {
    const kept = step.folds.filter(({ changeId }) => !picked.has(changeId))
    const back = landed.filter(({ changeId }) => stepOf.get(changeId) === step)
    return kept.length + back.length > 0 ? [withFolds(step, [...kept, ...back])] : []
  })
  const beside = landed.filter(({ changeId }) => !stepOf.has(changeId) && !supplied.has(changeId))
  const on = new Set(landed.map(({ changeId }) => changeId))
  return {
    ...stack,
    past: [...stack.past, ...steps],
    beside: [...stack.beside, ...beside],
    unsettled: new Set([...stack.unsettled].filter((id) => on.has(id) || !picked.has(id))),
  }
}
