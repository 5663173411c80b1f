import { type Command, isFieldEdit } from '#renderer/model/commands/command.ts'

import type { CommandChannel, CompetingStep, PublishAnswer } from '../channel/commandChannel.ts'
import { BUILDS_ON, conflictOf, HELD_BACK, SCOPE_GONE } from '../pending/conflict.ts'
import type { DurableQueue } from '../pending/durableQueue.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { type MakesAgain, makingAgain } from './makeAgain.ts'
import type { MendingLanded } from './mendLanded.ts'
import { buildingOn, mayGoOut, removes } from './sendingOrder.ts'
import type { UndoUnderway } from './undoUnderway.ts'
import { isNew } from './waitingSteps.ts'

const isToGoOut = (step: PendingStep) => isNew(step) || step.state === undefined

export interface SendsSteps {
  readonly channel: CommandChannel
  readonly work: SessionWork
  readonly queue?: DurableQueue
  /** Whose steps go out. Absent where a source knows no accounts. */
  readonly account?: string
  /** Whether it is known where the scopes stand. Until then nothing is sent, since another may stand at a path now. */
  maySend?(): boolean
  /** Whether the person still writes in a text field. */
  isWriting?(): boolean
  /** Reads the tree again; `filed` hears of it. */
  findScopes?(): Promise<void>
  /** Whether the server is too old for something in the command. */
  heldBack?(command: Command): boolean
  /** A step did not get there, or kept work could not be read. */
  onFailure?(cause: unknown): void
}

interface PublishingSettings
  extends SendsSteps, Pick<MakesAgain, 'conflicts' | 'make' | 'scopes' | 'waiting'> {
  readonly explainedWithin: number
  readonly mending: MendingLanded
  readonly undoing: UndoUnderway
}

/** So soon after somebody has left a field, what they wrote there goes out. */
const LOOKS_AGAIN_MS = 200

/** Sends the steps that wait, and says what becomes of each: only the answer to a step tells whether it stands. */
export function publishing(settings: PublishingSettings) {
  const { channel, findScopes, heldBack, onFailure, work, conflicts, mending, scopes, undoing, waiting } =
    settings
  /** The greatest number that a step of ours was given in each scope, by its id: another may come to its path. */
  const numbered = new Map<string, number>()
  /** As they went out, until they come back: the answer, which takes them off the list of what waits, may be first. */
  const underway = new Map<string, { readonly sent: PendingStep; readonly seq?: number }>()
  let looking: ReturnType<typeof setTimeout> | undefined

  const stepNamed = (changeId: string) => work.pending().find((each) => each.changeId === changeId)
  /** It goes out once more with the next `flush`. */
  const waitsAgain = (changeId: string, base?: number) => work.advance(changeId, undefined, base)

  function takeOff(scope: string, steps: readonly PendingStep[]) {
    scopes.at(scope)?.takeOff(steps.map(({ changeId }) => changeId))
  }
  const makeAgain = makingAgain({ ...settings, takeOff })

  /** What somebody still writes is theirs alone until they have left the field, or `all` is asked for. */
  function flush({ all = false } = {}) {
    if (settings.maySend?.() === false) return
    const isKeptBack = (step: PendingStep) => step.state === 'joined' || isAhead(step)
    let isAnyAsked = false
    for (const scope of new Set(work.pending().map((step) => step.scope))) {
      const steps = waiting.within(scope)
      // Others are not to wait for a removal until somebody has left a field: the words before it go out with it.
      const removal = steps.findLastIndex(({ command }) => removes(command))
      const isBeingWritten = (step: PendingStep) =>
        !all && isFieldEdit(step.command) && settings.isWriting?.() === true && steps.indexOf(step) > removal
      for (const step of mayGoOut(steps, isKeptBack).filter(isToGoOut)) {
        if (isAhead(step)) continue
        if (isBeingWritten(step)) lookAgain()
        else if (step.state === 'joined') void onceKept(step).then(() => flush({ all }))
        // It may have been asked about just now, with what it builds on.
        else if (stepNamed(step.changeId) && !publish(step)) isAnyAsked = true
      }
    }
    // What was written over those waits for them no more.
    if (isAnyAsked) flush({ all })
  }

  /** What there is to undo shows only once the undone step is back here: its answer may be first. */
  function isAhead({ scope, undoes = '' }: PendingStep): boolean {
    const followed = scopes.at(scope)
    if (!underway.has(undoes) || !followed || followed.isLost()) return false
    return followed.head() < (numbered.get(followed.session.id ?? scope) ?? 0)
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

  function add(step: PendingStep) {
    const before = waiting.add(step)
    if (before) takeOff(step.scope, [before])
  }

  /** Answers false where a person is asked about the step instead. */
  function publish(step: PendingStep): boolean {
    const { scope, changeId, base, command, at } = step
    const refusal = scopes.isDisplaced(step) ? SCOPE_GONE : heldBack?.(command) && HELD_BACK
    if (refusal) {
      ask(step, refusal)
      return false
    }
    underway.set(changeId, { sent: step })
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
    const { scope, scopeId = scope, changeId } = sent
    if ('seq' in answer) {
      const { seq } = answer
      numbered.set(scopeId, Math.max(seq, numbered.get(scopeId) ?? 0))
      settled(changeId)
      if (underway.has(changeId)) underway.set(changeId, { sent, seq })
      const head = scopes.at(scope)?.head() ?? Infinity
      // It had landed before the model was read, and stands there once without us.
      if (seq <= head) takeOff(scope, [sent])
      landedBefore(scopeId, head)
    } else {
      underway.delete(changeId)
      const step = stepNamed(changeId)
      if (step && answer.refused === SCOPE_GONE) void lookFor(sent)
      else if (step) {
        refused(step, answer.refused, 'competing' in answer ? answer.competing : undefined)
        // What it had removed is back.
        mending.giveWayAtLast(scopes.at(scope))
      }
    }
    flush()
  }

  /** Steps that the model was read with do not come back any more. */
  function landedBefore(id: string, head: number) {
    for (const [changeId, { sent, seq }] of underway) {
      const { scope, scopeId = scope, command } = sent
      if (scopeId !== id || seq === undefined || seq > head) continue
      underway.delete(changeId)
      mending.landedUnseen({ scope, scopeId, seq, command }, scopes.at(scope))
    }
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
    const undo = undoing.undoOf(step)
    if (undo) {
      for (const { changeId } of [step, undo]) work.acknowledge(changeId)
      return takeOff(step.scope, [step, undo])
    }
    if (makeAgain(step, reason, competing)) return
    const next = waiting.typedNext(step)
    if (next) {
      // A person is asked about their last words in a field, and not about those before.
      work.add({ ...next, replaced: step.replaced ?? {} })
      work.acknowledge(step.changeId)
      return takeOff(step.scope, [step])
    }
    // Nobody asked for it, so that nobody is surprised when it is done once more after what came between.
    if (reason === 'command.overlap' && step.unattended) waitForOthers(step, competing)
    else ask(step, reason, competing)
  }

  /** A person says what becomes of the step, and of those that make no sense without it. */
  function ask(step: PendingStep, reason: string, competing?: readonly CompetingStep[]) {
    const also = buildingOn(step, waiting.after(step))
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
    const followed = scopes.at(scope)
    if (!followed || followed.isLost()) return
    for (const { changeId, state, base } of waiting.within(scope)) {
      if (state === 'held' && followed.head() > base) waitsAgain(changeId, followed.head())
    }
  }

  return {
    add,
    ask,
    flush,
    /** The step stands in the model that everybody has. Answers it as it was sent, if it is ours. */
    arrived(stepId: string): PendingStep | undefined {
      settled(stepId)
      const sent = underway.get(stepId)?.sent
      underway.delete(stepId)
      return sent
    },
    landedBefore,
    tryAgain,
    /** Every step of ours has its answer, and what was numbered has come back. */
    isSettled(scope: string): boolean {
      const followed = scopes.at(scope)
      const last = numbered.get(followed?.session.id ?? scope) ?? 0
      return (followed?.head() ?? 0) >= last && waiting.within(scope).every(({ state }) => state === 'held')
    },
  }
}
