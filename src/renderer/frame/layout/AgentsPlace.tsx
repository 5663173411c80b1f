import { useEffect, useEffectEvent } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSlotProps } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'
import { pageOver } from '#shared/places/place.ts'

/** The page on which a source shows what agents do in it. */
export function AgentsPlace() {
  const { t } = useStrings()
  const { kind } = useShell()
  const { agentServer, moves } = useParts()
  const slot = useSlotProps()
  const Agents = kind.frame?.Agents
  return (
    Agents && (
      <PageDialog aria-label={t('frame.agents')} onClose={moves.close}>
        <ShellBoundary where="sourceAgents">
          <Agents {...slot} localAgent={agentServer.status && (() => agentServer.openDialog())} />
        </ShellBoundary>
      </PageDialog>
    )
  )
}

/** Without such a page the place of the agents is the home, with the dialog that connects one. */
export function useAgentsPlace(): void {
  const { kind } = useShell()
  const { agentServer, moves } = useParts()
  const scope = useScopeUp()
  const isElsewhere = pageOver(usePlace()) === AGENTS_KEY && !kind.frame?.Agents
  const goHome = useEffectEvent(() => {
    moves.go({ scope, page: 'home' }, { arrived: agentServer.openDialog })
  })
  useEffect(() => {
    if (isElsewhere) goHome()
  }, [isElsewhere])
}

/** The place that is left at once where no source shows agents. */
export const AGENTS_KEY = 'agents'
