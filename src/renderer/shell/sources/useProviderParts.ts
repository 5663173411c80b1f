import { useCallback, useEffect, useMemo, useState } from 'react'

import type { ProviderProps, WayIn } from '../parts/appProps.ts'
import { useLatest } from '../places/useLatest.ts'
import type { SourceDescriptor } from './providerParts.ts'
import type { ScopeSession } from './scopeSession.ts'
import type { Diagnostics } from './shell.ts'
import type { MenuLine, SourceChip, SourceProvider } from './sourceProvider.ts'
import type { SourceFrame, SourceScreenProps } from './sourceScreens.ts'
import { waysInOffered } from './waysInOffered.ts'

/** What the source adds to the screens of the app. */
export interface SourceParts {
  readonly chromes: ProviderProps['chrome']
  readonly AgentPanel: SourceProvider['agentPanel']
  readonly ChipPanel: SourceProvider['chipPanel']
  readonly ChipFace: SourceProvider['chipFace']
  readonly BarButton: SourceProvider['barButton']
  readonly PreferencesPanel: SourceProvider['preferencesPanel']
  readonly YourWork: SourceFrame['YourWork'] | SourceProvider['yourWork']
  readonly own: unknown
  readonly openProvider: string
  /** The open scope, as its source sees it. */
  readonly openScope: ScopeSession | undefined
  /** Hands the source the session of the open scope, until released; absent where the source wants none. */
  readonly takeScopeSession: ((session: ScopeSession) => () => void) | undefined
  readonly chip: SourceChip | undefined
  readonly offered: readonly WayIn[]
  /** The source's own lines in the overflow menu. */
  readonly overflowSource:
    | { sourceEntries(): readonly MenuLine[]; readonly onSourceWork: ProviderProps['onWork'] }
    | undefined
}

interface SourcePartsGiven {
  readonly provider: ProviderProps
  readonly source: SourceDescriptor
  readonly diagnostics: Pick<Diagnostics, 'report'>
  readonly openSomewhere: SourceScreenProps['open']
}

export function useProviderParts(given: SourcePartsGiven): SourceParts {
  const { provider, source, diagnostics } = given
  const [openScope, setOpenScope] = useState<ScopeSession>()
  const moves = useSourceMoves(provider.onWork)
  const latest = useLatest({ ...given, openScope })

  const offered = useMemo(
    () => waysInOffered(provider.waysIn, source, diagnostics),
    // `moves` is there because what a way offers may change with the state of the source.
    // oxlint-disable-next-line react/exhaustive-deps
    [provider.waysIn, source, diagnostics, moves],
  )
  const takeScopeSession = useCallback(
    (session: ScopeSession) => {
      setOpenScope(session)
      const stop = latest.current.provider.onScopeSession?.(session)
      return () => {
        setOpenScope((now) => (now === session ? undefined : now))
        stop?.()
      }
    },
    [latest],
  )
  const sourceEntries = useCallback(() => menuLines(latest.current), [latest])

  return {
    chromes: provider.chrome,
    AgentPanel: provider.agentPanel,
    ChipPanel: provider.chipPanel,
    ChipFace: provider.chipFace,
    BarButton: provider.barButton,
    PreferencesPanel: provider.preferencesPanel,
    YourWork: provider.frame?.YourWork ?? provider.yourWork,
    own: provider.own,
    openProvider: source.provider,
    openScope,
    takeScopeSession: wantsSession(provider) ? takeScopeSession : undefined,
    chip: provider.chip?.(),
    offered,
    overflowSource: provider.menu.length > 0 ? { sourceEntries, onSourceWork: provider.onWork } : undefined,
  }
}

/** Counts the changes that the source tells of its own state, which draw its parts anew. */
function useSourceMoves(onWork: ProviderProps['onWork']): number {
  const [moves, setMoves] = useState(0)
  useEffect(() => onWork?.(() => setMoves((count) => count + 1)), [onWork])
  return moves
}

function wantsSession(provider: ProviderProps): boolean {
  const { chrome, menu, onScopeSession, agentPanel, chipPanel, barButton } = provider
  return (
    chrome.length > 0 || menu.length > 0 || Boolean(onScopeSession ?? agentPanel ?? chipPanel ?? barButton)
  )
}

/** The lines of every registered kind of place; one that fails does not take the others along. */
function menuLines({
  provider,
  source,
  diagnostics,
  openSomewhere,
  openScope,
}: SourcePartsGiven & { openScope: ScopeSession | undefined }): readonly MenuLine[] {
  return provider.menu.flatMap(({ kind, menu }) => {
    const isOpen = kind === source.provider
    const isRead = isOpen && openScope !== undefined && provider.readOnlyAt?.(openScope.scope) === true
    try {
      return menu({
        session: isOpen ? openScope : undefined,
        readOnly: source.readOnly === true || isRead,
        open: openSomewhere,
      })
    } catch (cause) {
      diagnostics.report({ level: 'error', where: 'sourceMenu', message: kind, cause })
      return []
    }
  })
}
