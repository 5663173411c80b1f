import { useLayoutEffect, useRef, useState } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'

import type { LiveSession } from '../modelSession/liveSession.ts'
import type { ModelSession } from '../modelSession/modelSession.ts'

const NOBODY: readonly string[] = []

/**
 * Hands the open scope to its source: one record for each model that stands in the session, so that the source
 * binds when a model was read or the scope was filed elsewhere, and at no other time. Answers the names of the others
 * who work here.
 */
export function useScopeSessionSeam(
  { id, path }: { readonly id?: string; readonly path: string },
  session: ModelSession,
  onScopeSession: ((session: ScopeSession) => () => void) | undefined,
  flush: () => Promise<void> = async () => {},
): readonly string[] {
  const [others, setOthers] = useState(NOBODY)
  const latest = useLatest({ session, onScopeSession, flush, path })
  const handed = useRef<{ readonly adopted: number; readonly record: ScopeSession }>(undefined)
  const isFollowed = onScopeSession !== undefined

  // Before any other effect can change the scope: a change that the source does not hear is sent by nobody.
  useLayoutEffect(() => {
    if (!isFollowed) return undefined

    const bind = () => {
      const { session: live, onScopeSession: take } = latest.current
      const adopted = live.journal.adopted()
      if (handed.current?.adopted !== adopted) {
        const seam = { alsoHere: setOthers, flush: () => latest.current.flush() }
        const at = { ...given({ id }), path: () => latest.current.path }
        handed.current = { adopted, record: scopeSession(at, live, seam) }
      }
      return take?.(handed.current.record)
    }
    let letGo = bind()
    const stop = latest.current.session.onAdopted(() => {
      letGo?.()
      letGo = bind()
    })
    return () => {
      stop()
      letGo?.()
      setOthers(NOBODY)
    }
  }, [isFollowed, id, path, latest])

  return others
}

/** What the source is handed of a session that now stands over this model. */
export function scopeSession(
  { id, path }: { readonly id?: string; path(): string },
  {
    steps,
    dispatch,
    current,
    indexed,
    history,
    revision,
    openedFrom,
  }: Omit<LiveSession, 'open' | 'state' | 'subscribe'>,
  seam: Pick<ScopeSession, 'alsoHere' | 'flush'>,
): ScopeSession {
  const { onPublish: onChange, applyExternal, rebase, settled, renamed } = steps
  const readAt = openedFrom()
  return {
    get scope() {
      return path()
    },
    ...given({ id, openedFrom: readAt }),
    steps: { onChange, applyExternal, rebase, settled, renamed },
    dispatch: (command) => dispatch(command),
    current,
    indexed,
    history,
    revision,
    ...seam,
  }
}
