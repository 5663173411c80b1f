/*
 * Draws the press for the agent and works out what it says and does. The button takes its words
 * and action from useAgentEntry, which a menu can call to offer the same act as a line, while its
 * tooltip, icon and data attribute follow the kind of the agent server's status.
 */
import { memo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { AgentIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

interface AgentEntry {
  readonly label: string
  readonly onSelect: () => void
}

/** What an agent's press says and does: the page of the source where it has one, else the dialog that connects one. */
export function useAgentEntry(): AgentEntry {
  const { t } = useStrings()
  const { kind } = useShell()
  const { agentServer, moves } = useParts()
  const { status } = agentServer
  if (kind.frame?.Agents) {
    return {
      label: t('frame.agents'),
      onSelect: () => moves.go({ scope: ROOT_SCOPE, page: 'agents' }),
    }
  }
  // The client's name stands only while one is connected; an empty name falls through to the
  // general word, as || takes it for none.
  return {
    label: (status?.kind === 'connected' && status.client.name) || t('frame.agent'),
    onSelect: () => agentServer.openDialog(),
  }
}

const TIP_OF = {
  connected: 'frame.agentConnected',
  listening: 'frame.agentListening',
  off: 'frame.agentOff',
} as const

export const AgentButton = memo(function AgentButton() {
  const { t } = useStrings()
  const { agentServer } = useParts()
  const entry = useAgentEntry()
  // A missing status counts as off, which keeps the lookup in TIP_OF defined.
  const kind = agentServer.status?.kind ?? 'off'
  return (
    <Button
      variant="quiet"
      aria-label={entry.label}
      title={t(TIP_OF[kind])}
      data-icon
      data-agent={kind}
      data-guide="shell.agent"
      icon={<AgentIcon filled={kind === 'connected'} />}
      onClick={entry.onSelect}
    />
  )
})
