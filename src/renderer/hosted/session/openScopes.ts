import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'

import { seqOfRevision } from '../copy/seqOfRevision.ts'
import type { DurableQueue } from '../pending/durableQueue.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { type FollowedScope, followedScope } from './followedScope.ts'

export interface OpensScopes {
  readonly work: SessionWork
  readonly queue?: DurableQueue
  /** The newest step of a scope, as the server last said. */
  seq?(scope: string): number | undefined
  /** The scope is to be read again. By then all that waits has been written down. */
  onGap?(scope: string): void
}

export type OpenScopes = ReturnType<typeof openScopes>

/** The scopes that are open here, by where they stand: somebody may file them elsewhere meanwhile. */
export function openScopes({ work, queue, seq, onGap }: OpensScopes) {
  const open = new Map<string, FollowedScope>()
  const known = new WeakMap<ScopeSession, FollowedScope>()
  /** Where the scopes stood when that was last read, by their ids. */
  let paths: ReadonlyMap<string, string> = new Map()
  /** The scopes that were read again here, by their ids: nobody can tell whose steps came in between. */
  const readAnew = new Set<string>()

  /** The page may not have gone along yet. */
  const pathOf = ({ id = '', scope }: ScopeSession) => paths.get(id) ?? scope

  return {
    at: (path: string) => open.get(path),
    all: (): readonly (readonly [path: string, followed: FollowedScope])[] => [...open],
    pathOf,
    follow(session: ScopeSession): FollowedScope {
      const { scope, openedFrom = '' } = session
      const followed = followedScope(session, seqOfRevision(openedFrom) ?? seq?.(scope) ?? 0)
      known.set(session, followed)
      open.set(scope, followed)
      work.wasRead(scope)
      return followed
    },
    /** The same model again goes on where it was; nothing where it is another. */
    goOn(session: ScopeSession): FollowedScope | undefined {
      const followed = known.get(session)
      if (followed) open.set(session.scope, followed)
      return followed
    },
    letGo(followed: FollowedScope) {
      for (const [path, each] of open) if (each === followed) open.delete(path)
    },
    /** The model of the scope can no longer be kept up. */
    lose(path: string) {
      const followed = open.get(path)
      followed?.lose()
      readAnew.add(followed?.session.id ?? path)
      work.gap(path)
      void (queue?.settled() ?? Promise.resolve()).then(() => onGap?.(path))
    },
    wasReadAnew: (session: ScopeSession) => readAnew.has(session.id ?? pathOf(session)),
    /** Its scope is gone, and another one stands at the path: there the step would land as well. */
    isDisplaced: ({ scope, scopeId }: PendingStep) =>
      scopeId !== undefined && !paths.has(scopeId) && [...paths.values()].includes(scope),
    /** Tells where the scopes stand now, by their ids: what waits for one that has moved goes there. */
    filed(now = paths) {
      paths = now
      const standing = [...open.values()]
      open.clear()
      for (const followed of standing) open.set(pathOf(followed.session), followed)
      work.filed(paths)
    },
  }
}
