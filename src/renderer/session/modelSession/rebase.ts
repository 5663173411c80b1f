import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { Fold, MadeChange } from '#renderer/shell/sources/scopeSession.ts'

import { type AppliedFold, type AppliedStep, type UndoStack, withFolds } from './undoStack.ts'

interface PutOn {
  readonly model: Model
  /** With what undoes them now. */
  readonly folds: readonly Fold[]
}

/** The model with the changes made again in their order, but for those that no longer fit. */
export function putOn(model: Model, changes: readonly MadeChange[]): PutOn {
  let next = model
  const folds = changes.flatMap(({ changeId, commands }) => {
    const answer = apply(next, transaction(commands))
    if (!answer.ok) return []
    next = answer.model
    return [{ changeId, commands, inverses: [answer.inverse] }]
  })
  return { model: next, folds }
}

/** The entries on top of what has landed meanwhile, with what is on the model again of the changes. */
export function putBackOn(
  stack: UndoStack,
  steps: readonly AppliedStep[],
  changes: readonly MadeChange[],
  landed: readonly AppliedFold[],
): UndoStack {
  const now = new Map(landed.map((fold) => [fold.changeId, fold]))
  const off = new Set(changes.map(({ changeId }) => changeId).filter((id) => !now.has(id)))
  const back = steps.flatMap((step) => {
    const folds = step.folds
      .filter(({ changeId }) => !off.has(changeId))
      .map((fold) => now.get(fold.changeId) ?? fold)
    return folds.length > 0 ? [withFolds(step, folds)] : []
  })
  return {
    ...stack,
    past: [...stack.past, ...back],
    unsettled: new Set([...stack.unsettled].filter((id) => !off.has(id))),
  }
}
