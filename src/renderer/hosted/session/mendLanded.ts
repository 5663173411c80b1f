import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { givenBack } from '#renderer/model/allCommands/givenBack.ts'
import { idsNumberedBy, numbersApart } from '#renderer/model/allCommands/numbersApart.ts'
import { movesUnderThemselves, putRight } from '#renderer/model/allCommands/putRight.ts'
import { stillMissing } from '#renderer/model/allCommands/stillMissing.ts'
import { type Command, partsOf, transaction } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import { UNDER_ITSELF } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { ExplainedConflicts } from './explainedConflicts.ts'
import type { FollowedScope } from './followedScope.ts'
import { replacedUnseen } from './replacedUnseen.ts'
import { takenUnseen } from './takenUnseen.ts'
import type { UndoUnderway } from './undoUnderway.ts'
import type { WaitingSteps } from './waitingSteps.ts'

/** A step of ours that stands in everybody's order. */
type LandedStep = Pick<SequencedStep, 'command' | 'seq'> & Pick<PendingStep, 'scope' | 'scopeId'>

interface Landing {
  readonly command: Command
  /** As it was sent, where that was from here. */
  readonly sent?: PendingStep | undefined
  /** The model that it has landed on. */
  readonly before?: Model
}

interface MendsLanded {
  readonly conflicts: ExplainedConflicts
  readonly undoing: UndoUnderway
  readonly waiting: WaitingSteps
}

export type MendingLanded = ReturnType<typeof mendingLanded>

/**
 * A server refuses a step only where it claims what others have written. What steps do to each other beyond that is
 * mended here, by whoever made the one that lands later.
 */
export function mendingLanded({ conflicts, undoing, waiting }: MendsLanded) {
  /** Steps that still have to give way: no open scope has seen them come, or what they number has a twin. */
  let left: readonly LandedStep[] = []
  /** What puts back new lines and holders of roles of ours that went with what others had removed. */
  let goneAlong: readonly { readonly followed: FollowedScope; readonly back: Command }[] = []

  /** The step itself stands: what is asked about is a change of its own. */
  function ask(sent: PendingStep, command: Command, by?: SequencedStep) {
    const change = { ...sent, changeId: crypto.randomUUID(), command }
    if (by) conflicts.ask(change, 'command.overlap', [by])
    else conflicts.ask(change, UNDER_ITSELF)
  }

  /** No server refuses a step for another one of the same account: one person may have written in two tabs. */
  function giveBack(followed: FollowedScope, sent: PendingStep, before: Model) {
    const { session } = followed
    const taken = takenUnseen(sent, { before, since: waiting.within(sent.scope) }, followed)
    if (taken) {
      putBack(session, taken.back)
      ask(sent, sent.command, taken.by)
      return
    }
    putBack(session, givenBack(sent, before, session.indexed()))
    // Only now: a text that has theirs in it again is not asked about.
    const replaced = replacedUnseen(sent, followed)
    putBack(
      session,
      replaced.map(({ theirs }) => theirs),
    )
    for (const { mine, by } of replaced) ask(sent, mine, by)
  }

  /** Of what only both sides together have made, the side that lands later gives way. */
  function giveWay(followed: FollowedScope, { command, sent, before }: Landing) {
    const { session, lastUnder } = followed
    const moves = movesUnderThemselves(session.indexed(), [command])
    const lastAbout = (id: string) => lastUnder({ type: 'element.delete', id })
    const righting = putRight(session.indexed(), [command], {
      onlyNew: true,
      before,
      wasHere: (id) => lastAbout(id) !== undefined,
      isUnseen: (id) => (lastAbout(id)?.seq ?? 0) > (sent?.base ?? Infinity),
    })
    if (righting) {
      const along = leftAlone(righting, session.indexed())
      goneAlong = [...goneAlong, ...along.map((back) => ({ followed, back }))]
      session.dispatch(righting)
    }
    if (sent) for (const move of moves) ask(sent, move)
  }

  /** Whoever removed what they were joined to may have taken that back. */
  function bringBack(followed: FollowedScope) {
    const model = followed.session.indexed()
    const standing = goneAlong.filter((gone) => gone.followed === followed && isJoined(gone.back, model))
    if (standing.length === 0) return
    goneAlong = goneAlong.filter((gone) => !standing.includes(gone))
    putBack(followed.session, stillMissing(transaction(standing.map(({ back }) => back)), model))
  }

  /** For what landed while its scope was not open here, and for what had been removed here and has come back. */
  function giveWayAtLast(followed?: FollowedScope) {
    if (!followed || followed.isLost()) return
    const stands = ({ scopeId, seq }: LandedStep) => scopeId === idOf(followed) && seq <= followed.head()
    const standing = left.filter(stands)
    left = left.filter((step) => !stands(step) || hasTwin(followed, step.command))
    for (const { command } of standing) giveWay(followed, { command })
  }

  return {
    /** In the scope that is open. Ours stood there already. */
    landed(followed: FollowedScope, landing: Required<Landing>, isOurs: boolean) {
      const { command, sent, before } = landing
      if (sent && !undoing.asLanded(sent, before)) giveBack(followed, sent, before)
      if (isOurs) giveWay(followed, landing)
      else bringBack(followed)
      giveWayAtLast(followed)
      if (isOurs && hasTwin(followed, command)) {
        const { scope } = followed.session
        left = [...left, { command, scope, scopeId: idOf(followed), seq: followed.head() }]
      }
    },
    /** No open scope has seen it come. */
    landedUnseen(step: LandedStep, followed?: FollowedScope) {
      left = [...left, step]
      giveWayAtLast(followed)
    },
    giveWayAtLast,
  }
}

const idOf = ({ session: { id, scope } }: FollowedScope) => id ?? scope

/**
 * Whether everybody has another record of a number that the command gave. It may be gone here alone, and come back where
 * its removal is refused or undone.
 */
const hasTwin = ({ beneath }: FollowedScope, command: Command) =>
  numbersApart(beneath(), new Set(idsNumberedBy(command))).length > 0

/** What puts back each line and holder that the command removes since what they are joined to is gone. */
function leftAlone(command: Command, model: Model): readonly Command[] {
  const answer = apply(model, command)
  return answer.ok ? partsOf(answer.inverse).filter((back) => !isJoined(back, model)) : []
}

/** Whether all that a new line joins, or the unit of a new holder, is there. */
function isJoined({ relation, assignment }: Command, { elements }: Model): boolean {
  const { sourceId, targetId, unitId } = { ...recordOf(relation), ...recordOf(assignment) }
  return [sourceId, targetId, unitId].filter(isText).every((id) => elements.has(id))
}

function putBack(session: ScopeSession, commands: readonly Command[]) {
  if (commands.length === 0) return
  session.dispatch({ ...transaction(commands, { undoable: false }), unattended: true })
}
