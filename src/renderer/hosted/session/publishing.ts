import { modelAfter } from '#renderer/model/allCommands/stepsOver.ts'
import { type Command, isFieldEdit } from '#renderer/model/commands/command.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { CompetingStep, PublishAnswer } from '../channel/commandChannel.ts'
import { BUILDS_ON, conflictOf, HELD_BACK, SCOPE_GONE } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { HostedSessionSettings } from './hostedSession.ts'
import { type MakesAgain, makingAgain } from './makeAgain.ts'
import type { LandedStep } from './mendLanded.ts'
import { buildingOn, mayGoOut, writesOf } from './sendingOrder.ts'

const isNew = ({ state }: PendingStep) => state === 'new' || state === 'joined'
const isToGoOut = (step: PendingStep) => isNew(step) || step.state === undefined

interface PublishingSettings
  extends
    Pick<MakesAgain, 'conflicts' | 'make' | 'scopeAt'>,
    Pick<
      HostedSessionSettings,
      | 'account'
      | 'channel'
      | 'findScopes'
      | 'heldBack'
      | 'isWriting'
      | 'maySend'
      | 'onFailure'
      | 'queue'
      | 'work'
    > {
  readonly explainedWithin: number
  /** Its scope is gone, and another one stands at the path: there the step would land as well. */
  isDisplaced(step: PendingStep): boolean
  /** The model of the scope can no longer be kept up. */
  lost(scope: string): void
  /** A step of ours stands in everybody's order, and no open scope has seen it come. */
  landedUnseen(step: LandedStep): void
}

/** So soon after somebody has left a field, what they wrote there goes out. */
const LOOKS_AGAIN_MS = 200

/** Sends the steps that wait, and says what becomes of each: only the answer to a step tells whether it stands. */
export function publishing(settings: PublishingSettings) {
  const { account, channel, findScopes, heldBack, onFailure, work, conflicts, scopeAt, lost } = settings
  /** The greatest number that a step of ours was given in each scope, by its id: another may come to its path. */
  const numbered = new Map<string, number>()
  /** As they went out, until they come back: the answer, which takes them off the list of what waits, may be first. */
  const underway = new Map<string, PendingStep>()
  let looking: ReturnType<typeof setTimeout> | undefined

  const stepNamed = (changeId: string) => work.pending().find((each) => each.changeId === changeId)
  const isMine = (step: PendingStep) => step.account === account || step.account === undefined
  const waitingIn = (scope: string) => work.pending().filter((step) => step.scope === scope && isMine(step))
  /** It goes out once more with the next `flush`. */
  const waitsAgain = (changeId: string, base?: number) => work.advance(changeId, undefined, base)
  const waitingAfter = ({ scope, changeId }: PendingStep) => {
    const waiting = waitingIn(scope)
    return waiting.slice(waiting.findIndex((step) => step.changeId === changeId) + 1)
  }

  function takeOff(scope: string, steps: readonly PendingStep[]) {
    if (scopeAt(scope)?.takeOff(steps.map(({ changeId }) => changeId)) === false) lost(scope)
  }
  const makeAgain = makingAgain({ ...settings, takeOff, waitingAfter })

  /** What waits and was written in the same fields. */
  function writtenUnder(scope: string, command: Command): readonly PendingStep[] {
    const writes = writesOf(command)
    return waitingIn(scope).filter((step) => overlaps(writesOf(step.command), writes))
  }

  /** A change on top of one that waits is as old as that: what came between was never seen without it. */
  function baseOn(head: number, scope: string, command: Command): number {
    return Math.min(head, ...writtenUnder(scope, command).map(({ base }) => base))
  }

  /** What somebody still writes is theirs alone until they have left the field, or `all` is asked for. */
  function flush({ all = false } = {}) {
    if (settings.maySend?.() === false) return
    const isBeingWritten = ({ command }: PendingStep) =>
      !all && isFieldEdit(command) && settings.isWriting?.()
    let isAnyAsked = false
    for (const scope of new Set(work.pending().map((step) => step.scope))) {
      for (const step of mayGoOut(waitingIn(scope)).filter(isToGoOut)) {
        if (isBeingWritten(step)) lookAgain()
        else if (step.state === 'joined') void onceKept(step).then(() => flush({ all }))
        // It may have been asked about just now, with what it builds on.
        else if (work.held(step.changeId) && !publish(step)) isAnyAsked = true
      }
    }
    // What was written over those waits for them no more.
    if (isAnyAsked) flush({ all })
  }

  /** Until then a page that ends leaves the letters before it, and the next page would land these over it. */
  async function onceKept({ changeId }: PendingStep) {
    await settings.queue?.settled()
    if (stepNamed(changeId)?.state === 'joined') work.advance(changeId, 'new')
  }

  function lookAgain() {
    clearTimeout(looking)
    looking = setTimeout(flush, LOOKS_AGAIN_MS)
  }

  /** What was sent may stand in everybody's order, also where no answer came. */
  function lettersBefore({ scope, command }: PendingStep): PendingStep | undefined {
    const last = writtenUnder(scope, command).at(-1)
    const isSameField = last && isFieldEdit(last.command) && last.command.coalesce === command.coalesce
    return isSameField && isNew(last) ? last : undefined
  }

  /** The letters that somebody types in one field are one change until that goes out. */
  function add(step: PendingStep) {
    const { scope, command, base } = step
    const before = isFieldEdit(command) ? lettersBefore(step) : undefined
    if (!before) return work.add({ ...step, state: 'new' })
    work.add({
      ...step,
      state: 'joined',
      base: Math.min(base, before.base),
      // What the letters since were typed over is the person's own, and nobody else has had it.
      replaced: before.replaced ?? {},
    })
    work.acknowledge(before.changeId)
    takeOff(scope, [before])
  }

  /**
   * An undo as it is to go out; nothing where it only takes back what nobody has been told. To land and be taken back, a
   * removal would take along what others have written meanwhile, and bring back the words of before.
   */
  function undoing(step: PendingStep): PendingStep | undefined {
    const { scope, stepId } = step
    const waiting = waitingIn(scope)
    const undone = waiting.filter((each) => each.stepId === stepId)
    const [only, ...others] = undone
    const followed = scopeAt(scope)
    if (!only || !followed || followed.isLost()) return step
    const without = modelAfter(
      followed.beneath(),
      waiting.filter((each) => !undone.includes(each)),
    )
    if (!same(without, followed.session.indexed())) return step
    if (!undone.every(isNew)) return others.length === 0 ? { ...step, undoes: only.changeId } : step
    withdraw(scope, [...undone, step])
    return undefined
  }

  function withdraw(scope: string, steps: readonly PendingStep[]) {
    for (const { changeId } of steps) work.acknowledge(changeId)
    takeOff(scope, steps)
  }

  /** Answers whether something only undid this step, and has not gone out. */
  function withdrawUndo({ scope, changeId }: PendingStep): boolean {
    const undo = waitingIn(scope).find(({ undoes }) => undoes === changeId)
    if (!undo || !isNew(undo)) return false
    withdraw(scope, [undo])
    return true
  }

  /** Answers false where a person is asked about the step instead. */
  function publish(step: PendingStep): boolean {
    const { scope, changeId, base, command, at } = step
    const refusal = settings.isDisplaced(step) ? SCOPE_GONE : heldBack?.(command) && HELD_BACK
    if (refusal) {
      ask(step, refusal)
      return false
    }
    underway.set(changeId, step)
    work.advance(changeId, 'sent')
    channel.publish({ scope, stepId: changeId, base, command, at }).then(
      (answer) => answered(step, answer),
      (cause: unknown) => {
        waitsAgain(changeId)
        onFailure?.(cause)
      },
    )
    return true
  }

  function answered(sent: PendingStep, answer: PublishAnswer) {
    const { scope, scopeId = scope, changeId, command } = sent
    if ('seq' in answer) {
      const { seq } = answer
      numbered.set(scopeId, Math.max(seq, numbered.get(scopeId) ?? 0))
      settled(changeId)
      const head = scopeAt(scope)?.head() ?? Infinity
      if (seq <= head) {
        // It had landed before the model was read, and stands there once without us.
        takeOff(scope, [sent])
        if (underway.delete(changeId)) settings.landedUnseen({ scope, scopeId, seq, command })
      }
    } else {
      underway.delete(changeId)
      const step = stepNamed(changeId)
      if (step && answer.refused === SCOPE_GONE) void lookFor(sent)
      else if (step) refused(step, answer.refused, 'competing' in answer ? answer.competing : undefined)
    }
    flush()
  }

  /** The server knows a scope by its path alone, and somebody may have filed it elsewhere. */
  async function lookFor({ changeId, scope }: PendingStep) {
    const isThere = () => stepNamed(changeId)?.scope === scope
    try {
      if (isThere()) await findScopes?.()
    } catch {
      // Nobody can be asked now: it goes out again with the next connection.
      return waitsAgain(changeId)
    }
    const step = stepNamed(changeId)
    if (step && isThere()) ask(step, SCOPE_GONE)
    else waitsAgain(changeId)
    flush()
  }

  /** The step stands in everybody's order. */
  function settled(changeId: string) {
    if (!work.acknowledge(changeId)) work.settle(changeId)
  }

  function refused(step: PendingStep, reason: string, competing?: readonly CompetingStep[]) {
    if (withdrawUndo(step)) return withdraw(step.scope, [step])
    if (makeAgain(step, reason, competing)) return
    // Nobody asked for it, so that nobody is surprised when it is done once more after what came between.
    if (reason === 'command.overlap' && step.unattended) waitForOthers(step, competing)
    else ask(step, reason, competing)
  }

  /** A person says what becomes of the step, and of those that make no sense without it. */
  function ask(step: PendingStep, reason: string, competing?: readonly CompetingStep[]) {
    const also = buildingOn(step, waitingAfter(step))
    takeOff(step.scope, [step, ...also])
    conflicts.ask(step, reason, competing)
    // What people settle one by one is not in the way of what builds on it.
    for (const each of also) work.refuse(conflictOf(each, reason === 'command.overlap' ? BUILDS_ON : reason))
  }

  function waitForOthers(step: PendingStep, competing?: readonly CompetingStep[]) {
    const { changeId, scope } = step
    work.advance(changeId, 'held')
    tryAgain(scope)
    setTimeout(() => {
      const left = stepNamed(changeId)
      if (left?.state !== 'held') return
      ask(left, 'command.overlap', competing)
      flush()
    }, settings.explainedWithin)
  }

  /** Steps that lost to others can go out again once these have come. */
  function tryAgain(scope: string) {
    const followed = scopeAt(scope)
    if (!followed || followed.isLost()) return
    for (const { changeId, state, base } of waitingIn(scope)) {
      if (state === 'held' && followed.head() > base) waitsAgain(changeId, followed.head())
    }
  }

  return {
    add,
    ask,
    baseOn,
    flush,
    /** The step stands in the model that everybody has. Answers it as it was sent, if it is ours. */
    arrived(stepId: string): PendingStep | undefined {
      settled(stepId)
      const sent = underway.get(stepId)
      underway.delete(stepId)
      return sent
    },
    tryAgain,
    undoing,
    waitingIn,
    withdrawUndo,
    /** Every step of ours has its answer, and what was numbered has come back. */
    isSettled(scope: string): boolean {
      const followed = scopeAt(scope)
      const last = numbered.get(followed?.session.id ?? scope) ?? 0
      return (followed?.head() ?? 0) >= last && waitingIn(scope).every(({ state }) => state === 'held')
    },
  }
}
