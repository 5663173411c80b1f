import { replacedBy } from '#renderer/model/allCommands/replaced.ts'
import { oneCommand } from '#renderer/model/commands/command.ts'
import { isScopeStep } from '#renderer/model/scopes/scopeSteps.ts'
import type { ScopeSession, SessionChange } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import { isBesideTheModel, isWholeScope } from './besideTheModel.ts'
import { explainedConflicts } from './explainedConflicts.ts'
import type { FollowedScope } from './followedScope.ts'
import type { KnownBefore } from './makeAgain.ts'
import { mendingLanded } from './mendLanded.ts'
import { openScopes, type OpensScopes } from './openScopes.ts'
import { publishing, type SendsSteps } from './publishing.ts'
import { undoUnderway } from './undoUnderway.ts'
import { waitingSteps } from './waitingSteps.ts'
import { type WhoElse, whoElseIn } from './whoElse.ts'

const EXPLAINED_WITHIN_MS = 5000
const SETTLES_WITHIN_MS = 10_000
const LOOKS_EVERY_MS = 20

export interface HostedSessionSettings extends OpensScopes, SendsSteps {
  /** What this person is called now. */
  by(): string
  /** A step that changed what the scope says of itself or its pictures, by whomever. */
  onScopeStep?(step: SequencedStep): void
  /** How long a conflict waits to hear which steps it is about. */
  readonly explainedWithin?: number
}

/** Sends what is changed in the open scopes, and lands there what others change. One for all scopes of a source. */
export interface HostedSession {
  /** Follows the scope; answers how to stop. What waits still goes out after that. */
  bind(session: ScopeSession): () => void
  /** Somebody wrote the scope past all steps. */
  external(scope: string): void
  following(scope: string): boolean
  /** The step up to which our own work stands in the order of all; nothing once `isUp` says no. */
  settledAt(scope: string, isUp?: () => boolean): Promise<number | undefined>
  whoElseAt(scope: string, told: (names: readonly string[]) => void): WhoElse
  /** Tells where the scopes stand now, by their ids: what waits for one that has moved goes there. */
  filed(paths: ReadonlyMap<string, string>): void
  /** Sends what waits. While somebody still writes in a field, that goes out only with `all`, or before a removal. */
  flush(what?: { readonly all?: boolean }): void
  /** Takes up what an earlier page left. With a queue nothing is sent before that, since it was made first. */
  recover(): Promise<void>
  /** Leaves what waits to whoever opens the server next, in this page or another. What is still made goes there too. */
  close(): void
}

export function hostedSession(settings: HostedSessionSettings): HostedSession {
  const { channel, work, queue, account, by, explainedWithin = EXPLAINED_WITHIN_MS } = settings
  const scopes = openScopes(settings)
  const waiting = waitingSteps(work, account)
  const conflicts = explainedConflicts(work, explainedWithin)
  const undoing = undoUnderway({ work, scopes, waiting })
  const mending = mendingLanded({ conflicts, undoing, waiting })
  /** Of a step that is being made once more. */
  let making: KnownBefore = {}
  let isRecovered = queue === undefined

  const steps = publishing({
    ...settings,
    conflicts,
    explainedWithin,
    mending,
    scopes,
    undoing,
    waiting,
    make(session, command, known) {
      making = known
      try {
        return session.dispatch(command) !== undefined
      } finally {
        making = {}
      }
    },
  })
  const flush: typeof steps.flush = (what) => {
    if (isRecovered) steps.flush(what)
  }
  const keep = () => {
    // Before that, it would take the place of work that is not known yet.
    if (isRecovered) queue?.keep(work.pending(), work.unresolved())
  }
  const stopKeeping = work.onChange(keep)

  function made(followed: FollowedScope, change: SessionChange) {
    const { kind, changeId, stepId, commands, inverses, at, unattended, movedUnder } = change
    if (change.origin === 'remote') return
    const command = oneCommand(commands)
    const { id: scopeId } = followed.session
    const scope = scopes.pathOf(followed.session)
    const { base: since = Infinity, ...before } = making
    const base = Math.min(since, waiting.baseOn(followed.head(), scope, command))
    const over = movedUnder && followed.lastUnder(command)
    followed.made(change)
    const replaced = replacedBy(commands, inverses)
    const said = { scope, scopeId, changeId, stepId, base, command, replaced, at, account, unattended }
    const all = given({ ...said, ...before })
    const step = kind === 'step' ? all : undoing.turning(all, kind)
    if (!step) return
    steps.add(step)
    // No server refuses it: by now the person has what they replace, and it may be their own from another tab.
    if (over) steps.ask(step, 'command.overlap', [over])
    else if (movedUnder && scopes.wasReadAnew(followed.session)) steps.ask(step, 'command.overlap')
    else flush()
    // Once closed, nothing else does.
    keep()
  }

  function arrived(followed: FollowedScope, step: SequencedStep) {
    const sent = steps.arrived(step.stepId)
    conflicts.arrived(step)
    const { command, scope } = step
    if (isScopeStep(command)) settings.onScopeStep?.(step)
    if (!followed.isLost()) {
      // One that no longer fitted may have fallen off the model, and land all the same.
      const isOurs = sent !== undefined || followed.isOnTop(step.stepId)
      const before = followed.beneath()
      if (isBesideTheModel(command)) followed.pass(step.seq)
      else if (isWholeScope(command) || !followed.land(step, isOurs)) scopes.lose(scope)
      else mending.landed(followed, { command, sent, before }, isOurs)
    } else if (sent) mending.landedUnseen({ ...step, scopeId: followed.session.id ?? scope })
    steps.tryAgain(scope)
    flush()
  }

  function follow(session: ScopeSession): FollowedScope {
    const followed = scopes.follow(session)
    followed.putOn(waiting.within(session.scope))
    return followed
  }

  return {
    bind(session) {
      const { scope, openedFrom } = session
      const followed = scopes.goOn(session) ?? follow(session)
      // It was to be read again where it stood before.
      if (followed.isLost()) scopes.lose(scope)
      const others = whoElseIn(channel, { scope, by }, session.alsoHere)
      const stops = [
        session.steps.onChange((change) => made(followed, change)),
        channel.subscribe({
          scope,
          after: followed.head(),
          ...given({ openedFrom }),
          onRead(seq, stepIds) {
            followed.pass(seq)
            for (const stepId of stepIds) steps.arrived(stepId)
            followed.takeOff(stepIds)
            // What undoes one of them waited for it.
            flush()
          },
          on(step) {
            arrived(followed, step)
            if (!channel.watchPresence) others.ask()
          },
          onGap: () => scopes.lose(scope),
        }),
        others.stop,
      ]
      steps.landedBefore(session.id ?? scope, followed.head())
      mending.giveWayAtLast(followed)
      steps.tryAgain(scope)
      flush()
      return () => {
        scopes.letGo(followed)
        for (const stop of stops) stop()
      }
    },
    external: scopes.lose,
    following: (scope) => scopes.at(scope) !== undefined,
    async settledAt(scope, isUp = () => true) {
      const until = Date.now() + SETTLES_WITHIN_MS
      while (Date.now() < until && !steps.isSettled(scope)) {
        if (!isUp()) return undefined
        // Each time: words in an open field may have waited for the answer to what they were written over.
        flush({ all: true })
        await new Promise((look) => setTimeout(look, LOOKS_EVERY_MS))
      }
      return isUp() ? scopes.at(scope)?.head() : undefined
    },
    whoElseAt: (scope, told) => whoElseIn(channel, { scope, by }, told),
    filed: scopes.filed,
    flush,
    async recover() {
      try {
        const kept = await queue?.recover()
        work.recovered(kept?.pending ?? [])
        work.restore(kept?.resolutions ?? [])
        // What waited may be of scopes that stand elsewhere by now.
        scopes.filed()
      } catch (cause) {
        settings.onFailure?.(cause)
      }
      isRecovered = true
      keep()
      for (const [scope, followed] of scopes.all()) followed.putOn(waiting.within(scope))
      flush()
    },
    close: stopKeeping,
  }
}
