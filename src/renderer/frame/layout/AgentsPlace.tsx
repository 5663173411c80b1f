import { useEffect, useEffectEvent, useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'

import type { FrameParts } from '../frameParts.ts'
import { SourceSlot } from './SourceSlot.tsx'
import { slotProps } from './sourceSlots.tsx'

/** The page on which a source shows what agents do in it. */
export function AgentsPlace({ parts }: { parts: FrameParts }) {
  const { t } = useStrings()
  const { agentServer, moves, props } = parts
  const Agents = props.provider.frame?.Agents
  return (
    Agents && (
      <PageDialog open aria-label={t('frame.agents')} onClose={moves.close}>
        <SourceSlot parts={parts} where="sourceAgents">
          <Agents {...slotProps(parts)} localAgent={agentServer && (() => agentServer.openDialog())} />
        </SourceSlot>
      </PageDialog>
    )
  )
}

/** Without such a page the place of the agents is the home, with the dialog that connects one. */
export function useAgentsPlace(parts: FrameParts, page: string | undefined, at: string): void {
  const isElsewhere = page === 'agents' && !parts.props.provider.frame?.Agents
  const goHome = useEffectEvent(() => {
    parts.moves.go({ scope: at, page: 'home' })
    parts.agentServer?.openDialog()
  })
  useEffect(() => {
    if (isElsewhere) goHome()
  }, [isElsewhere])
}

/** The dialog that connects an agent closes as the person moves on. */
export function useAgentDialogFollowsPlace(
  { agentServer }: Pick<FrameParts, 'agentServer'>,
  placeKey: string,
): void {
  const isOpen = agentServer?.dialogOpen === true
  const openedAt = useRef<string>(undefined)
  const close = useEffectEvent(() => agentServer?.closeDialog())

  useEffect(() => {
    if (!isOpen) {
      openedAt.current = undefined
      return
    }
    // The move that opened the dialog may still be on its way; the dialog belongs to where it ends.
    if (openedAt.current === undefined) {
      if (placeKey !== AGENTS_KEY) openedAt.current = placeKey
    } else if (openedAt.current !== placeKey) close()
  }, [isOpen, placeKey])
}

/** The place that is left at once where no source shows agents. */
export const AGENTS_KEY = 'agents'
