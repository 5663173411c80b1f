import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { besideTheirs, isPlace } from '#renderer/model/allCommands/besideTheirs.ts'
import { closedByRefusal } from '#renderer/model/allCommands/closedMeanwhile.ts'
import { commandOver } from '#renderer/model/allCommands/commandOver.ts'
import { createdBy, idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { type Command, partsOf, transaction } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { CompetingStep, SequencedStep } from '../channel/commandChannel.ts'
import { conflictOf } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import type { ExplainedConflicts } from './explainedConflicts.ts'
import { idsHeld, type MadeAgain, namesAny, remint, rewritten, type Swaps } from './freshIds.ts'
import type { OpenScopes } from './openScopes.ts'
import { writtenOver } from './sendingOrder.ts'
import type { WaitingSteps } from './waitingSteps.ts'

/** What a change that is made once more keeps of the first time. */
export type KnownBefore = Partial<Pick<PendingStep, 'base' | 'reminted' | 'replaced'>>

export interface MakesAgain {
  readonly work: SessionWork
  readonly conflicts: ExplainedConflicts
  readonly scopes: Pick<OpenScopes, 'at' | 'isDisplaced'>
  readonly waiting: WaitingSteps
  /** Takes steps off the model of their scope. */
  takeOff(scope: string, steps: readonly PendingStep[]): void
  /** Makes a change as the person did, with what is known of it from before; answers whether it landed. */
  make(session: ScopeSession, command: Command, known: KnownBefore): boolean
}

interface Refused {
  readonly reason: string
  /** What ours lost to. */
  readonly competing: readonly SequencedStep[]
}

export function makingAgain({ work, conflicts, scopes, waiting, takeOff, make }: MakesAgain) {
  /**
   * Makes a refused step once more, with all that was written over it, where both sides can have what they wrote: nobody
   * is asked then. Answers false where that does not help. While a step of theirs is still on its way here, ours is only
   * refused once more.
   */
  function makeAgain(step: PendingStep, reason: string, competing: readonly CompetingStep[] = []): boolean {
    const followed = scopes.at(step.scope)
    const told = competing.flatMap((other) => (other.command ? [other] : []))
    const theirs = told.map(({ command }) => command)
    const isKnown = reason === 'command.taken' || (reason === 'command.overlap' && theirs.length > 0)
    if (!isKnown || theirs.length < competing.length || !followed || followed.isLost()) return false
    const { session } = followed
    const again = madeBeside(step, { theirs, beneath: followed.beneath(), now: session.indexed() })
    if (!again || (reason === 'command.taken' && again.swaps.size === 0)) return false

    const first = {
      ...step,
      command: again.command,
      base: Math.max(step.base, ...told.map(({ seq }) => seq)),
      ...(again.swaps.size > 0 && { reminted: (step.reminted ?? 0) + 1 }),
    }
    const run = [first, ...writtenOver(step, waiting.after(step))]
    takeOff(step.scope, run)
    const swaps = makeAll(session, run, again.swaps, { reason, competing: told })
    if (swaps.size === 0) return true
    session.steps.renamed(Object.fromEntries(swaps))
    // What waits for the person already would go on about the records of somebody else.
    const ids = new Set(swaps.keys())
    for (const { changeId, command } of work.unresolvedOn(step.scope)) {
      if (namesAny(command, ids)) work.amend(changeId, rewritten(command, swaps))
    }
    return true
  }

  /**
   * One that does not land waits for the person. Answers all new ids: what a later step makes may be taken too, and what
   * comes after it would land on the record of somebody else.
   */
  function makeAll(
    session: ScopeSession,
    run: readonly PendingStep[],
    fresh: Swaps,
    { reason, competing }: Refused,
  ): Swaps {
    const theirs = competing.map(({ command }) => command)
    const written = writeSet(transaction(theirs))
    let swaps = fresh
    // All of them first: the next change sends whatever still waits.
    for (const { changeId } of run) work.acknowledge(changeId)
    for (const made of run) {
      const taken = remint(made.command, idsHeld(session.indexed()))
      if (taken) swaps = new Map([...swaps, ...taken.swaps])
      const step = { ...made, command: rewritten(made.command, swaps) }
      const { base, replaced = {}, unattended, reminted } = step
      const { command, agrees, clashes } = commandOver(step.command, replaced, session.indexed())
      // The first one can stand beside theirs, but a later one may have met them in the same field.
      if (overlaps(clashes, written)) {
        conflicts.ask(step, 'command.overlap', competing)
        continue
      }
      // Only the server knows whom else it meets: it was asked about the first one alone.
      const isJoined = [...writeSet(command)].every(agrees)
      const known = given({ reminted, ...(!isJoined && { base, replaced }) })
      const closed = closedByRefusal(theirs, command, session.indexed())
      const isMade = !closed && make(session, { ...command, ...(unattended && { unattended }) }, known)
      if (isMade) continue
      // Nothing of others stands in its fields: the record itself takes it no more.
      const now = apply(session.indexed(), command, { guarded: true })
      work.refuse(conflictOf(step, closed ?? (now.ok ? reason : now.reason)))
    }
    return swaps
  }

  return makeAgain
}

/** So many people may be offered one id at the same time. A server that takes none is not to be asked for good. */
const TRIES = 20

interface Met {
  /** What the step lost to. */
  readonly theirs: readonly Command[]
  /** What everybody has. */
  readonly beneath: Model
  /** The same with our own changes. */
  readonly now: Model
}

/**
 * What a step that met others is made again as, where both sides can have what they wrote: two who sign one decision,
 * or add a card each. Nothing where a person has to say which stays.
 */
function madeBeside(
  { command: made, replaced = {}, reminted = 0 }: PendingStep,
  { theirs, beneath, now }: Met,
): MadeAgain | undefined {
  // Also those that are gone again: what was done to them was not meant for ours.
  const taken = new Set([...idsHeld(beneath), ...theirs.flatMap(idsCreatedBy)])
  const fresh = reminted < TRIES ? remint(made, taken, idsHeld(now)) : undefined
  const swaps = fresh?.swaps ?? new Map<string, string>()
  const again = withoutRepeated(fresh?.command ?? made, theirs)
  const { commands, passed } = besideTheirs(again, replaced, { theirs, now: beneath })
  if (passed.length === 0) return { command: again, swaps }
  // Whoever adds something also makes room for it; an order that is all there is to the change is somebody's own.
  const isMet = (other: Command) => passed.some((part) => overlaps(writeSet(part), writeSet(other)))
  const makesRoom =
    [...passed, ...theirs.flatMap(partsOf).filter(isMet)].every(isPlace) && !partsOf(made).every(isPlace)
  return makesRoom ? { command: { ...again, ...transaction(commands) }, swaps } : undefined
}

/** Without what others have said alike: the same group, removal, or card of another scope. New records are one's own. */
function withoutRepeated(command: Command, theirs: readonly Command[]): Command {
  const said = theirs.flatMap(partsOf).map(withoutMarks)
  const isRepeated = (part: Command) =>
    part.patch === undefined &&
    createdBy(part).length === 0 &&
    said.some((other) => same(other, withoutMarks(part)))
  const parts = partsOf(command)
  return parts.some(isRepeated)
    ? { ...command, ...transaction(parts.filter((part) => !isRepeated(part))) }
    : command
}

/** An agent, or somebody who takes a step back, may say the same. */
const withoutMarks = (command: Command): object => ({
  ...command,
  coalesce: undefined,
  origin: undefined,
  put: undefined,
  undoable: undefined,
})
