import { useCallback, useEffect, useMemo, useState } from 'react'

import type { AppProps, WayIn } from '../parts/appProps.ts'
import { useLatest } from '../places/useLatest.ts'
import type { ProviderParts } from './providerParts.ts'
import type { ScopeSession } from './scopeSession.ts'
import type { MenuLine } from './sourceProvider.ts'
import type { SourceScreenProps } from './sourceScreens.ts'
import { waysInOffered } from './waysInOffered.ts'

/** What is known of the open source only while the app stands over it. */
export interface SourceParts {
  /** The open scope, as its source sees it. */
  readonly openScope: ScopeSession | undefined
  /** Hands the source the session of the open scope, until released; absent where the source wants none. */
  readonly takeScopeSession: ((session: ScopeSession) => () => void) | undefined
  readonly offered: readonly WayIn[]
  /** The lines that kinds of places add to the overflow menu. */
  sourceEntries(): readonly MenuLine[]
}

export function useProviderParts(props: AppProps, openSomewhere: SourceScreenProps['open']): SourceParts {
  const { diagnostics, onSourceWork, source, waysIn } = props
  const [openScope, setOpenScope] = useState<ScopeSession>()
  const moves = useSourceMoves(onSourceWork)
  const latest = useLatest({ props, openSomewhere, openScope })

  const offered = useMemo(
    () => waysInOffered(waysIn, source, diagnostics),
    // `moves` is there because what a way offers may change with the state of the source.
    // oxlint-disable-next-line react/exhaustive-deps
    [waysIn, source, diagnostics, moves],
  )
  const takeScopeSession = useCallback(
    (session: ScopeSession) => {
      setOpenScope(session)
      const stop = latest.current.props.onScopeSession?.(session)
      return () => {
        setOpenScope((now) => (now === session ? undefined : now))
        stop?.()
      }
    },
    [latest],
  )
  const sourceEntries = useCallback(
    () => menuLines(latest.current.props, latest.current.openScope, latest.current.openSomewhere),
    [latest],
  )

  return {
    openScope,
    takeScopeSession: wantsSession(props) ? takeScopeSession : undefined,
    offered,
    sourceEntries,
  }
}

/** Counts the changes that the source tells of its own state, which draw its parts anew. */
function useSourceMoves(onSourceWork: ProviderParts['onSourceWork']): number {
  const [moves, setMoves] = useState(0)
  useEffect(() => onSourceWork?.(() => setMoves((count) => count + 1)), [onSourceWork])
  return moves
}

function wantsSession({ chromes, menus, onScopeSession, kind }: AppProps): boolean {
  const { agentPanel, chipPanel, barButton } = kind
  return (
    chromes.length > 0 || menus.length > 0 || Boolean(onScopeSession ?? agentPanel ?? chipPanel ?? barButton)
  )
}

/** The lines of every registered kind of place; one that fails does not take the others along. */
function menuLines(
  { menus, source, diagnostics, readOnlyAt, readsOnly }: AppProps,
  openScope: ScopeSession | undefined,
  open: SourceScreenProps['open'],
): readonly MenuLine[] {
  return menus.flatMap(({ kind, menu }) => {
    const isOpen = kind === source.provider
    const isRead = isOpen && openScope !== undefined && readOnlyAt?.(openScope.scope) === true
    try {
      return menu({
        session: isOpen ? openScope : undefined,
        readOnly: readsOnly?.() === true || isRead,
        open,
      })
    } catch (cause) {
      diagnostics.report({ level: 'error', where: 'sourceMenu', message: kind, cause })
      return []
    }
  })
}
