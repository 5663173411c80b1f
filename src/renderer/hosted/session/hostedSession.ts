import { replacedBy } from '#renderer/model/allCommands/replaced.ts'
import { type Command, oneCommand } from '#renderer/model/commands/command.ts'
import { isScopeStep } from '#renderer/model/scopes/scopeSteps.ts'
import type { ScopeSession, SessionChange } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'

import type { CommandChannel, SequencedStep } from '../channel/commandChannel.ts'
import { seqOfRevision } from '../copy/seqOfRevision.ts'
import type { DurableQueue } from '../pending/durableQueue.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { isBesideTheModel, isWholeScope } from './besideTheModel.ts'
import { explainedConflicts } from './explainedConflicts.ts'
import { type FollowedScope, followedScope } from './followedScope.ts'
import type { KnownBefore } from './makeAgain.ts'
import { mendingLanded } from './mendLanded.ts'
import { publishing } from './publishing.ts'
import { type WhoElse, whoElseIn } from './whoElse.ts'

const EXPLAINED_WITHIN_MS = 5000
const SETTLES_WITHIN_MS = 10_000
const LOOKS_EVERY_MS = 20

export interface HostedSessionSettings {
  readonly channel: CommandChannel
  readonly work: SessionWork
  readonly queue?: DurableQueue
  /** Whose steps go out. Absent where a source knows no accounts. */
  readonly account?: string
  /** What this person is called now. */
  by(): string
  /** The newest step of a scope, as the server last said. */
  seq?(scope: string): number | undefined
  /** Whether it is known where the scopes stand. Until then nothing is sent, since another may stand at a path now. */
  maySend?(): boolean
  /** Whether the person still writes in a text field. */
  isWriting?(): boolean
  /** Reads the tree again; `filed` hears of it. */
  findScopes?(): Promise<void>
  /** Whether the server is too old for something in the command. */
  heldBack?(command: Command): boolean
  /** A step that changed what the scope says of itself or its pictures, by whomever. */
  onScopeStep?(step: SequencedStep): void
  /** The scope is to be read again. By then all that waits has been written down. */
  onGap?(scope: string): void
  /** A step did not get there, or kept work could not be read. */
  onFailure?(cause: unknown): void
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
  /** Sends what waits. While somebody still writes in a field, that goes out only with `all`. */
  flush(what?: { readonly all?: boolean }): void
  /** Takes up what an earlier page left. With a queue nothing is sent before that, since it was made first. */
  recover(): Promise<void>
}

export function hostedSession(settings: HostedSessionSettings): HostedSession {
  const { channel, work, queue, account, by, explainedWithin = EXPLAINED_WITHIN_MS } = settings
  const open = new Map<string, FollowedScope>()
  const known = new WeakMap<ScopeSession, FollowedScope>()
  const conflicts = explainedConflicts(work, explainedWithin)
  /** Of a step that is being made once more. */
  let making: KnownBefore = {}
  let isRecovered = queue === undefined
  /** Where the scopes stood when that was last read, by their ids. */
  let paths: ReadonlyMap<string, string> = new Map()
  /** The scopes that were read again here, by their ids: nobody can tell whose steps came in between. */
  const readAnew = new Set<string>()

  const steps = publishing({
    ...settings,
    conflicts,
    explainedWithin,
    scopeAt: (scope) => open.get(scope),
    isDisplaced: ({ scope, scopeId }) =>
      scopeId !== undefined && !paths.has(scopeId) && [...paths.values()].includes(scope),
    lost: gap,
    landedUnseen: (step) => mending.landedUnseen(step, open.get(step.scope)),
    make(session, command, known) {
      making = known
      try {
        return session.dispatch(command) !== undefined
      } finally {
        making = {}
      }
    },
  })
  const mending = mendingLanded({ ...steps, conflicts })
  const flush: typeof steps.flush = (what) => {
    if (isRecovered) steps.flush(what)
  }
  const keep = () => {
    // Before that, it would take the place of work that is not known yet.
    if (isRecovered) queue?.keep(work.pending(), work.unresolved())
  }
  work.onChange(keep)

  function gap(scope: string) {
    const followed = open.get(scope)
    followed?.lose()
    readAnew.add(followed?.session.id ?? scope)
    work.gap(scope)
    void (queue?.settled() ?? Promise.resolve()).then(() => settings.onGap?.(scope))
  }

  /** The page may not have gone along yet. */
  const scopeNow = ({ id = '', scope }: ScopeSession) => paths.get(id) ?? scope

  function made(followed: FollowedScope, change: SessionChange) {
    const { kind, changeId, stepId, commands, inverses, at, unattended, movedUnder } = change
    if (change.origin === 'remote') return
    const command = oneCommand(commands)
    const { id: scopeId } = followed.session
    const scope = scopeNow(followed.session)
    const { base: since = Infinity, ...before } = making
    const base = Math.min(since, steps.baseOn(followed.head(), scope, command))
    const over = movedUnder && followed.lastUnder(command)
    followed.made(changeId)
    const replaced = replacedBy(commands, inverses)
    const said = { scope, scopeId, changeId, stepId, base, command, replaced, at, account, unattended }
    const all = given({ ...said, ...before })
    const step = kind === 'undo' ? steps.undoing(all) : all
    if (!step) return
    steps.add(step)
    // No server refuses it: by now the person has what they replace, and it may be their own from another tab.
    if (over) steps.ask(step, 'command.overlap', [over])
    else if (movedUnder && readAnew.has(scopeId ?? scope)) steps.ask(step, 'command.overlap')
    else flush()
  }

  function arrived(followed: FollowedScope, step: SequencedStep) {
    const sent = steps.arrived(step.stepId)
    conflicts.arrived(step)
    const { command, scope } = step
    if (isScopeStep(command)) settings.onScopeStep?.(step)
    if (!followed.isLost()) {
      const isOurs = followed.isOnTop(step.stepId)
      const before = followed.beneath()
      if (isBesideTheModel(command)) followed.pass(step.seq)
      else if (isWholeScope(command) || !followed.land(step)) gap(scope)
      else mending.landed(followed, { command, sent, before }, isOurs)
    }
    steps.tryAgain(scope)
    flush()
  }

  /** The same model again goes on where it was. */
  function follow(session: ScopeSession): FollowedScope {
    const { scope, openedFrom = '' } = session
    const before = known.get(session)
    const followed = before ?? followedScope(session, seqOfRevision(openedFrom) ?? settings.seq?.(scope) ?? 0)
    known.set(session, followed)
    open.set(scope, followed)
    if (before) return followed
    work.wasRead(scope)
    putOnWaiting(scope, followed)
    return followed
  }

  function putOnWaiting(scope: string, followed: FollowedScope) {
    if (!followed.putOn(steps.waitingIn(scope))) gap(scope)
  }

  return {
    bind(session) {
      const { scope, openedFrom } = session
      const followed = follow(session)
      // It was to be read again where it stood before.
      if (followed.isLost()) gap(scope)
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
            if (!followed.takeOff(stepIds)) gap(scope)
          },
          on(step) {
            arrived(followed, step)
            if (!channel.watchPresence) others.ask()
          },
          onGap: () => gap(scope),
        }),
        others.stop,
      ]
      mending.opened(followed)
      steps.tryAgain(scope)
      flush()
      return () => {
        for (const [at, each] of open) if (each === followed) open.delete(at)
        for (const stop of stops) stop()
      }
    },
    external: gap,
    following: (scope) => open.has(scope),
    async settledAt(scope, isUp = () => true) {
      const until = Date.now() + SETTLES_WITHIN_MS
      while (Date.now() < until && !steps.isSettled(scope)) {
        if (!isUp()) return undefined
        // Each time: words in an open field may have waited for the answer to what they were written over.
        flush({ all: true })
        await new Promise((look) => setTimeout(look, LOOKS_EVERY_MS))
      }
      return isUp() ? open.get(scope)?.head() : undefined
    },
    whoElseAt: (scope, told) => whoElseIn(channel, { scope, by }, told),
    filed(next) {
      paths = next
      const standing = [...open.values()]
      open.clear()
      for (const followed of standing) open.set(scopeNow(followed.session), followed)
      work.filed(paths)
    },
    flush,
    async recover() {
      try {
        const kept = await queue?.recover()
        work.recovered(kept?.pending ?? [])
        work.restore(kept?.resolutions ?? [])
        work.filed(paths)
      } catch (cause) {
        settings.onFailure?.(cause)
      }
      isRecovered = true
      keep()
      for (const [scope, followed] of open) putOnWaiting(scope, followed)
      flush()
    },
  }
}
