import { useEffect, useState } from 'react'

import type { AgentWindow } from '#renderer/agent/session/toolView.ts'
import type { AgentGateway } from '#renderer/host/agentGateway.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { isCodeTool } from '#shared/agentTools/codeTools.ts'

import { codeLoader } from './codeLoader.ts'

/** Answers the calls that agents make on this machine, each over the window as it is by then. */
export function useAgentGateway(gateway: AgentGateway | undefined, windowNow: () => AgentWindow): void {
  const latest = useLatest(windowNow)
  const [loadCode] = useState(() => codeLoader(() => latest.current()))
  useEffect(
    () =>
      gateway?.on(async (request) => {
        latest.current().shell?.driving.calledBy(request.agent)
        if (isCodeTool(request.tool)) return (await loadCode())(request)
        const { answerCall } = await import('#renderer/agent/calls/answerCall.ts')
        return answerCall(request, latest.current())
      }),
    [gateway, latest, loadCode],
  )
}
