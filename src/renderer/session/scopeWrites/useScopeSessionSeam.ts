import { useEffect, useState } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'

const NOBODY: readonly string[] = []

/**
 * Hands the open scope to its source: one record for each model that stands in the session, so that the source
 * binds when a model was read and at no other time. Answers the names of the others who work here.
 */
export function useScopeSessionSeam(
  { path }: { readonly path: string },
  session: ModelSession,
  onScopeSession: ((session: ScopeSession) => () => void) | undefined,
  flush: () => Promise<void> = async () => {},
): readonly string[] {
  const [others, setOthers] = useState(NOBODY)
  const latest = useLatest({ session, onScopeSession, flush })
  const isFollowed = onScopeSession !== undefined

  useEffect(() => {
    if (!isFollowed) return undefined

    const bind = () =>
      latest.current.onScopeSession?.(
        scopeSession(path, latest.current.session, {
          alsoHere: setOthers,
          flush: () => latest.current.flush(),
        }),
      )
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
  }, [isFollowed, path, latest])

  return others
}

function scopeSession(
  scope: string,
  { steps, dispatch, current, indexed, history, revision, openedFrom }: ModelSession,
  seam: Pick<ScopeSession, 'alsoHere' | 'flush'>,
): ScopeSession {
  const { onPublish: onChange, applyExternal, rebase, settled, renamed } = steps
  const readAt = openedFrom()
  return {
    scope,
    ...(readAt !== undefined && { openedFrom: readAt }),
    steps: { onChange, applyExternal, rebase, settled, renamed },
    dispatch: (command) => dispatch(command),
    current,
    indexed,
    history,
    revision,
    ...seam,
  }
}
