import { Button } from '#renderer/kit/buttons/Button.tsx'
import { AgentIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { FrameParts } from '../frameParts.ts'

interface AgentEntry {
  readonly label: string
  readonly onSelect: () => void
}

/** What an agent's press says and does: the page of the source where it has one, else the dialog that connects one. */
export function agentEntry(parts: FrameParts, s: Translate): AgentEntry | undefined {
  const { agentServer, moves, props } = parts
  if (props.provider.frame?.Agents) {
    return {
      label: s('frame.agents'),
      onSelect: () => moves.go({ scope: ROOT_SCOPE, page: 'agents' }),
    }
  }
  return (
    agentServer && {
      label: agentServer.status.client?.name || s('frame.agent'),
      onSelect: () => agentServer.openDialog(),
    }
  )
}

const TIP_OF = {
  connected: 'frame.agentConnected',
  listening: 'frame.agentListening',
  off: 'frame.agentOff',
} as const

export function AgentButton({ parts }: { parts: FrameParts }) {
  const { t } = useStrings()
  const entry = agentEntry(parts, t)
  if (!entry) return null
  const kind = parts.agentServer?.status.kind ?? 'off'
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
}
