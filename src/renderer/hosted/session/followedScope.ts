import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { MadeChange, RebaseRun, ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { PendingStep } from '../pending/pendingStep.ts'

/** So many steps of others are remembered, to tell what changed under a person while they typed. */
const LANDED_KEPT = 200

/**
 * An open scope. Its model is always what everybody had at the step `head`, with our own changes on top that have not
 * come back with their numbers. Where a step does not land, that can no longer be kept up: the scope is to be read again,
 * and until then it takes no more steps.
 */
export interface FollowedScope {
  readonly session: ScopeSession
  head(): number
  /** What everybody has: the model without ours. */
  beneath(): Model
  /** A change was made in the session. */
  made(change: MadeChange): void
  /** Whether the change is on the model, and has not come back with its number. */
  isOnTop(changeId: string): boolean
  /** Puts steps on the model that it lacks, beneath what was made since. Those that do not fit stay off. */
  putOn(steps: readonly PendingStep[]): void
  takeOff(changeIds: readonly string[]): void
  /** The change does something else from now on. */
  amend(changeId: string, command: Command): void
  /** Changes that take each other back. The model is the same without them, and the person can still undo the last. */
  forget(changeIds: readonly string[]): void
  /** The next step of everybody's order; false where it did not land. Ours may have fallen off the model before. */
  land(step: SequencedStep, isOurs: boolean): boolean
  /** The next step changes nothing on the model. */
  pass(seq: number): void
  /** The step of others that wrote last what the command writes. */
  lastUnder(command: Command): SequencedStep | undefined
  lose(): void
  isLost(): boolean
}

export function followedScope(session: ScopeSession, readAt: number): FollowedScope {
  let head = readAt
  let beneath = session.indexed()
  let isLost = false
  let ours: readonly MadeChange[] = []
  let landed: readonly { readonly step: SequencedStep; readonly writes: ReadonlySet<string> }[] = []

  /** Puts ours on the model anew, but for those that no longer fit. */
  function rebase(run: readonly MadeChange[], how: Pick<RebaseRun, 'between' | 'leave'>) {
    const isOn = new Set(session.steps.rebase({ ours: run, beneath, ...how }))
    ours = run.filter(({ changeId }) => isOn.has(changeId))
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
    // One of ours that got ahead of another comes beneath it now, and is still the person's to take back.
    const next = ours.filter(({ changeId }) => changeId === stepId)
    if (next.length > 0 && next[0] !== ours[0])
      rebase([...next, ...ours.filter((each) => each !== next[0])], {})
    if (ours[0]?.changeId === stepId) {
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
    rebase(ours, { between })
    return isOn
  }

  const isOnTop = (id: string) => ours.some(({ changeId }) => changeId === id)

  return {
    session,
    isOnTop,
    head: () => head,
    beneath: () => beneath,
    made: ({ changeId, commands }) => void (ours = [...ours, { changeId, commands }]),
    putOn(steps) {
      const missing = steps.filter(({ changeId }) => !isOnTop(changeId))
      if (isLost || missing.length === 0) return
      const back = missing.map(({ changeId, command }) => ({ changeId, commands: [command] }))
      rebase([...back, ...ours], {})
    },
    takeOff(changeIds) {
      if (!isLost && changeIds.some(isOnTop)) rebase(ours, { leave: changeIds })
    },
    amend(changeId, command) {
      const amended = { changeId, commands: [command] }
      rebase(
        ours.map((each) => (each.changeId === changeId ? amended : each)),
        {},
      )
    },
    forget(changeIds) {
      ours = ours.filter(({ changeId }) => !changeIds.includes(changeId))
      session.steps.settled(changeIds)
    },
    land(step, isOurs) {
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
