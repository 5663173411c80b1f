import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { replacedBy } from '#renderer/model/allCommands/replaced.ts'
import { modelAfter } from '#renderer/model/allCommands/stepsOver.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import type { OpenScopes } from './openScopes.ts'
import { isNew, type WaitingSteps } from './waitingSteps.ts'

interface UndoesUnderway {
  readonly work: SessionWork
  readonly scopes: Pick<OpenScopes, 'at'>
  readonly waiting: WaitingSteps
}

export type UndoUnderway = ReturnType<typeof undoUnderway>

/** The undo of a change that is still on its way to everybody. */
export function undoUnderway({ work, scopes, waiting }: UndoesUnderway) {
  /** What only undoes the step, and has not gone out. */
  const undoOf = ({ scope, changeId }: PendingStep) =>
    waiting.within(scope).find((each) => each.undoes === changeId && isNew(each))

  return {
    undoOf,

    /**
     * An undo or a redo as it is to go out; nothing where it only takes back what nobody has been told. To land and be
     * taken back, a removal would take along what others have written meanwhile, and bring back the words of before.
     */
    turning(step: PendingStep, kind: 'undo' | 'redo'): PendingStep | undefined {
      const { scope, stepId } = step
      const all = waiting.within(scope)
      const made = all.filter((each) => each.stepId === stepId)
      const followed = scopes.at(scope)
      if (made.length === 0 || !followed || followed.isLost()) return step
      const isUndone = (run: readonly PendingStep[]) => {
        const others = all.filter((each) => !run.includes(each))
        return same(modelAfter(followed.beneath(), others), followed.session.indexed())
      }
      // An undo may take back only what was made again last.
      const undone = (kind === 'undo' ? [made.slice(-1), made] : [made]).find(isUndone)
      if (!undone) return step
      if (!undone.every(isNew)) return undone.length === 1 ? { ...step, undoes: undone[0]!.changeId } : step
      for (const { changeId } of undone) work.acknowledge(changeId)
      followed.forget([...undone, step].map(({ changeId }) => changeId))
      return undefined
    },

    /**
     * An undo that waited for the step was made before others' changes came beneath that. From now on it takes back what
     * the step has done to these too, having landed on `before`. Answers false where there is none.
     */
    asLanded(sent: PendingStep, before: Model): boolean {
      const undo = undoOf(sent)
      const followed = scopes.at(sent.scope)
      if (!undo || !followed) return false
      const answer = apply(before, sent.command)
      if (!answer.ok) return false
      const command = answer.inverse
      const replaced = replacedBy([command], [sent.command])
      work.add({ ...undo, command, replaced, base: followed.head() })
      followed.amend(undo.changeId, command)
      return true
    },
  }
}
