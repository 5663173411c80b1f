import { commandOver } from '#renderer/model/allCommands/commandOver.ts'
import { idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { type Command, isFieldEdit, transaction } from '#renderer/model/commands/command.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'
import { claimedKeys, overlaps } from '#shared/protocol/keyOverlap.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { CompetingStep, PublishAnswer, SequencedStep } from '../channel/commandChannel.ts'
import { BUILDS_ON, conflictOf, HELD_BACK, SCOPE_GONE } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { ExplainedConflicts } from './explainedConflicts.ts'
import type { FollowedScope } from './followedScope.ts'
import type { HostedSessionSettings } from './hostedSession.ts'
import { idsHeld, madeBeside, namesAny, remint, rewritten, type Swaps } from './makeAgain.ts'
import { buildingOn, mayGoOut } from './sendingOrder.ts'

const writesOf = readOnce(writeSet)
const isNew = ({ state }: PendingStep) => state === 'new' || state === 'joined'
const isUnsent = (step: PendingStep) => isNew(step) || step.state === undefined

export type LandedStep = Pick<SequencedStep, 'command' | 'seq'> & Pick<PendingStep, 'scope' | 'scopeId'>

/** What a change that is made once more keeps of the first time. */
export type KnownBefore = Partial<Pick<PendingStep, 'base' | 'reminted' | 'replaced'>>

interface PublishingSettings extends Pick<
  HostedSessionSettings,
  'account' | 'channel' | 'findScopes' | 'heldBack' | 'isWriting' | 'maySend' | 'onFailure' | 'queue' | 'work'
> {
  readonly conflicts: ExplainedConflicts
  readonly explainedWithin: number
  scopeAt(scope: string): FollowedScope | undefined
  /** Its scope is gone, and another one stands at the path: there the step would land as well. */
  isDisplaced(step: PendingStep): boolean
  /** The model of the scope can no longer be kept up. */
  lost(scope: string): void
  /** A step of ours stands in everybody's order, and no open scope has seen it come. */
  landedUnseen(step: LandedStep): void
  /** Makes a change as the person did, with what is known of it from before; answers whether it landed. */
  makeAgain(session: ScopeSession, command: Command, known: KnownBefore): boolean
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
  const waitingAfter = ({ scope, changeId }: PendingStep) => {
    const waiting = waitingIn(scope)
    return waiting.slice(waiting.findIndex((step) => step.changeId === changeId) + 1)
  }

  function takeOff(scope: string, steps: readonly PendingStep[]) {
    if (scopeAt(scope)?.takeOff(steps.map(({ changeId }) => changeId)) === false) lost(scope)
  }

  /** A change on top of one that waits is as old as that: what came between was never seen without it. */
  function baseOn(head: number, scope: string, command: Command): number {
    const writes = writeSet(command)
    const under = waitingIn(scope).filter((step) => overlaps(writeSet(step.command), writes))
    return Math.min(head, ...under.map(({ base }) => base))
  }

  /** What somebody still writes is theirs alone until they have left the field, or `all` is asked for. */
  function flush({ all = false } = {}) {
    if (settings.maySend?.() === false) return
    const isHeld = (step: PendingStep) => !all && isFieldEdit(step.command) && settings.isWriting?.() === true
    for (const scope of new Set(work.pending().map((step) => step.scope))) {
      const before = claimedKeys()
      for (const step of mayGoOut(waitingIn(scope))) {
        const writes = writesOf(step.command)
        // It would land before what it was written over, where that is refused or taken back.
        const isOver = before.overlap(writes)
        if (isUnsent(step)) {
          if (isHeld(step)) lookAgain()
          else if (step.state === 'joined') void onceKept(step).then(() => flush({ all }))
          else if (!isOver && !isPublished(step)) continue
        }
        before.add(writes)
      }
    }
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
    const writes = writeSet(command)
    const last = waitingIn(scope).findLast((each) => overlaps(writeSet(each.command), writes))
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

  function isPublished(step: PendingStep): boolean {
    const { scope, changeId, base, command, at } = step
    // What it builds on may have been asked about just now, and it with that.
    if (!work.held(changeId)) return false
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
        work.advance(changeId, undefined)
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
      const followed = scopeAt(scope)
      const isUnseen = (!followed || seq <= followed.head()) && underway.delete(changeId)
      // It had landed before the model was read, and stands there once without us.
      if (followed && seq <= followed.head() && !followed.takeOff([changeId])) lost(scope)
      if (isUnseen) settings.landedUnseen({ scope, scopeId, seq, command })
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
      return work.advance(changeId, undefined)
    }
    const step = stepNamed(changeId)
    if (step && isThere()) ask(step, SCOPE_GONE)
    else work.advance(changeId, undefined)
    flush()
  }

  /** The step stands in everybody's order. */
  function settled(changeId: string) {
    if (!work.acknowledge(changeId)) work.settle(changeId)
  }

  function refused(step: PendingStep, reason: string, competing?: readonly CompetingStep[]) {
    if (isMadeAgain(step, reason, competing)) return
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
      if (state === 'held' && followed.head() > base) work.advance(changeId, undefined, followed.head())
    }
  }

  /**
   * Where both sides can have what they wrote, nobody is asked. While a step of theirs is still on its way here, ours is
   * only refused once more.
   */
  function isMadeAgain(step: PendingStep, reason: string, competing: readonly CompetingStep[] = []): boolean {
    const followed = scopeAt(step.scope)
    const told = competing.flatMap((other) => (other.command ? [other] : []))
    const theirs = told.map(({ command }) => command)
    const isKnown = reason === 'command.taken' || (reason === 'command.overlap' && theirs.length > 0)
    if (!isKnown || theirs.length < competing.length || !followed || followed.isLost()) return false
    const { session } = followed
    const again = madeBeside(step, { theirs, beneath: followed.beneath(), now: session.indexed() })
    if (!again || (reason === 'command.taken' && again.swaps.size === 0)) return false

    const after = writtenOver(step).map((each) => ({
      ...each,
      command: rewritten(each.command, again.swaps),
    }))
    const first = {
      ...step,
      command: again.command,
      base: Math.max(step.base, ...told.map(({ seq }) => seq)),
      ...(again.swaps.size > 0 && { reminted: (step.reminted ?? 0) + 1 }),
    }
    takeOff(step.scope, [first, ...after])
    const swaps = [...makeAnew(session, [first, ...after], { reason, competing }), ...again.swaps]
    if (swaps.length > 0) session.steps.renamed(Object.fromEntries(swaps))
    return true
  }

  /** What was written to the same fields after a step, or names what it creates. None of it was sent. */
  function writtenOver(step: PendingStep): readonly PendingStep[] {
    const later = waitingAfter(step)
    const ids = new Set(idsCreatedBy(step.command))
    const built = later.findIndex((each) => namesAny(each.command, ids))
    const written = claimedKeys()
    written.add(writeSet(step.command))
    return later.filter(({ command }, at) => {
      const writes = writeSet(command)
      const isOver = (built >= 0 && at >= built) || written.overlap(writes)
      if (isOver) written.add(writes)
      return isOver
    })
  }

  /**
   * Makes steps that were taken off once more; one that does not land waits for the person. Answers all new ids: what
   * a later step makes may be taken too, and what comes after it would land on the record of somebody else.
   */
  function makeAnew(
    session: ScopeSession,
    run: readonly PendingStep[],
    { reason, competing }: { readonly reason: string; readonly competing: readonly CompetingStep[] },
  ): Swaps {
    const written = writeSet(transaction(competing.flatMap(({ command }) => command ?? [])))
    let swaps: Swaps = new Map()
    // All of them first: the next change sends whatever still waits.
    for (const { changeId } of run) work.acknowledge(changeId)
    for (const step of run) {
      const { command, base, replaced = {}, unattended, reminted } = step
      const taken = remint(command, idsHeld(session.indexed()))
      if (taken) swaps = new Map([...swaps, ...taken.swaps])
      const {
        command: over,
        agreed,
        clashes,
      } = commandOver(rewritten(command, swaps), replaced, session.indexed())
      // The first one can stand beside theirs, but a later one may have met them in the same field.
      if (overlaps(clashes, written)) {
        conflicts.ask(step, 'command.overlap', competing)
        continue
      }
      const again = { ...over, ...(unattended && { unattended }) }
      // Only the server knows whom else it meets: it was asked about the first one alone.
      const isJoined = [...writeSet(over)].every((key) => agreed.has(key))
      const known = given({ reminted, ...(!isJoined && { base, replaced }) })
      if (!settings.makeAgain(session, again, known)) work.refuse(conflictOf(step, reason))
    }
    return swaps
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
    waitingIn,
    /** Every step of ours has its answer, and what was numbered has come back. */
    isSettled(scope: string): boolean {
      const followed = scopeAt(scope)
      const last = numbered.get(followed?.session.id ?? scope) ?? 0
      return (followed?.head() ?? 0) >= last && waitingIn(scope).every(({ state }) => state === 'held')
    },
  }
}
