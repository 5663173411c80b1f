import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { Fold, RebaseRun, ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { PendingStep } from '../pending/pendingStep.ts'

/** So many steps of others are remembered, to tell what changed under a person while they typed. */
const LANDED_KEPT = 200

/**
 * An open scope. Its model is always what everybody had at the step `head`, with our own changes on top that have not
 * come back with their numbers. Where that can no longer be kept up, an operation answers false and the scope is to be
 * read again; until then it takes no more steps.
 */
export interface FollowedScope {
  readonly session: ScopeSession
  head(): number
  /** What everybody has: the model without ours. */
  beneath(): Model
  /** A change was made in the session. */
  made(changeId: string): void
  /** Whether the change is on the model, and has not come back with its number. */
  isOnTop(changeId: string): boolean
  /** Puts steps on the model that it lacks, beneath what was made since. Those that do not fit stay off. */
  putOn(steps: readonly PendingStep[]): boolean
  takeOff(changeIds: readonly string[]): boolean
  /** The next step of everybody's order. */
  land(step: SequencedStep): boolean
  /** The next step changes nothing on the model. */
  pass(seq: number): void
  /** The step of others that wrote last what the command writes. */
  lastUnder(command: Command): SequencedStep | undefined
  lose(): void
  isLost(): boolean
}

/** A change of ours on the model. */
interface OnTop {
  readonly changeId: string
  /** Only where the session's own history does not hold it. */
  readonly fold?: Fold
}

export function followedScope(session: ScopeSession, readAt: number): FollowedScope {
  let head = readAt
  let beneath = session.indexed()
  let isLost = false
  let ours: readonly OnTop[] = []
  let landed: readonly { readonly step: SequencedStep; readonly writes: ReadonlySet<string> }[] = []

  /** Takes ours off the model and puts on again all that still fit. */
  function rebase(run: readonly OnTop[], how: Pick<RebaseRun, 'between' | 'first' | 'leave'>): boolean {
    const report = session.steps.rebase({
      stepIds: run.map(({ changeId }) => changeId),
      steps: run.flatMap(({ fold }) => fold ?? []),
      beneath,
      ...how,
    })
    if (report.refused !== undefined || report.unknown.length > 0) return false
    const supplied = new Map(report.supplied.map((fold) => [fold.changeId, fold]))
    ours = report.reapplied.map((changeId) => given({ changeId, fold: supplied.get(changeId) }))
    return true
  }

  function applyTheirs({ command, stepId, by, byName = by, via, at }: SequencedStep): boolean {
    try {
      const isOn = session.steps.applyExternal(command, given({ by: byName, at, stepId, via })) !== undefined
      beneath = session.indexed()
      return isOn
    } catch {
      // Whatever a server sends, the scope can be read again.
      return false
    }
  }

  function landNext(step: SequencedStep): boolean {
    const { stepId } = step
    const isFirst = () => ours[0]?.changeId === stepId
    // One of ours that got ahead of another comes beneath it now, and is still the person's to take back.
    if (isOnTop(stepId) && !isFirst() && !rebase(ours, { first: stepId })) return false
    if (isFirst()) {
      const answer = apply(beneath, step.command)
      if (!answer.ok) return false
      ours = ours.slice(1)
      beneath = ours.length === 0 ? session.indexed() : answer.model
      session.steps.settled([stepId])
      return true
    }
    if (ours.length === 0) return applyTheirs(step)
    let isOn = false
    const between = () => {
      isOn = applyTheirs(step)
    }
    return rebase(ours, { between }) && isOn
  }

  const isOnTop = (id: string) => ours.some(({ changeId }) => changeId === id)

  return {
    session,
    isOnTop,
    head: () => head,
    beneath: () => beneath,
    made: (changeId) => void (ours = [...ours, { changeId }]),
    putOn(steps) {
      const missing = steps.filter(({ changeId }) => !isOnTop(changeId))
      if (isLost || missing.length === 0) return true
      const back = missing.map(({ changeId, command }) => ({
        changeId,
        fold: { changeId, commands: [command], inverses: [] },
      }))
      return rebase([...back, ...ours], {})
    },
    takeOff(changeIds) {
      if (isLost || !ours.some(({ changeId }) => changeIds.includes(changeId))) return true
      return rebase(ours, { leave: changeIds })
    },
    land(step) {
      const isOurs = isOnTop(step.stepId)
      if (!landNext(step)) return false
      head = step.seq
      if (!isOurs) landed = [...landed, { step, writes: writeSet(step.command) }].slice(-LANDED_KEPT)
      return true
    },
    pass: (seq) => void (head = seq),
    lastUnder(command) {
      const writes = writeSet(command)
      return landed.findLast((each) => overlaps(each.writes, writes))?.step
    },
    lose: () => void (isLost = true),
    isLost: () => isLost,
  }
}
