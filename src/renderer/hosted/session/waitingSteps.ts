import { type Command, isFieldEdit } from '#renderer/model/commands/command.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { writesOf } from './sendingOrder.ts'

export type WaitingSteps = ReturnType<typeof waitingSteps>

/** It was never sent. What was may stand in everybody's order, also where no answer came. */
export const isNew = ({ state }: PendingStep) => state === 'new' || state === 'joined'

/** What this person has made and the server has not taken, scope by scope, with the oldest first. */
export function waitingSteps(work: SessionWork, account: string | undefined) {
  const isMine = (step: PendingStep) => step.account === account || step.account === undefined
  const within = (scope: string) => work.pending().filter((step) => step.scope === scope && isMine(step))

  /** What was written in the same fields. */
  function writtenUnder(scope: string, command: Command): readonly PendingStep[] {
    const writes = writesOf(command)
    return within(scope).filter((step) => overlaps(writesOf(step.command), writes))
  }

  /** What else was done in between can be undone apart, and so can the letters before it. */
  function lettersBefore({ scope, stepId, command }: PendingStep): PendingStep | undefined {
    const last = isFieldEdit(command) ? writtenUnder(scope, command).at(-1) : undefined
    return last?.stepId === stepId && isFieldEdit(last.command) && isNew(last) ? last : undefined
  }

  /** What was made in the scope after the step. */
  function after({ scope, changeId }: PendingStep): readonly PendingStep[] {
    const waiting = within(scope)
    return waiting.slice(waiting.findIndex((step) => step.changeId === changeId) + 1)
  }

  return {
    within,
    after,
    /** What was typed next in the same place, and says all that the step did. */
    typedNext(step: PendingStep): PendingStep | undefined {
      const { coalesce, put } = step.command
      if (coalesce === undefined || put) return undefined
      const writes = [...writesOf(step.command)]
      return after(step).find(({ command }) => {
        const isTyped = command.coalesce === coalesce && !command.put
        return isTyped && writes.every((key) => writesOf(command).has(key))
      })
    },
    /** A change on top of one that waits is as old as that: what came between was never seen without it. */
    baseOn: (head: number, scope: string, command: Command): number =>
      Math.min(head, ...writtenUnder(scope, command).map(({ base }) => base)),
    /**
     * The letters that somebody types in one field are one change until that goes out. Answers the one whose place it
     * takes.
     */
    add(step: PendingStep): PendingStep | undefined {
      const before = lettersBefore(step)
      if (!before) {
        work.add({ ...step, state: 'new' })
        return undefined
      }
      work.add({
        ...step,
        state: 'joined',
        base: Math.min(step.base, before.base),
        // What the letters since were typed over is the person's own, and nobody else has had it.
        replaced: before.replaced ?? {},
      })
      return work.acknowledge(before.changeId)
    },
  }
}
