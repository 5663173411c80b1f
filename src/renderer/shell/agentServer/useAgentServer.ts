import { type RefObject, useEffect, useMemo, useState } from 'react'

import type { AgentGateway } from '#renderer/host/agentGateway.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import type { Notify } from '../notices/useToasts.ts'
import type { Failed } from '../parts/useShellServices.ts'
import { useLatest } from '../places/useLatest.ts'

type Status = Awaited<ReturnType<AgentGateway['status']>>
type Mode = Extract<Status, { readonly kind: 'listening' }>['mode']

export interface AgentServerGiven {
  /** Absent in a browser tab. */
  readonly agent: AgentGateway | undefined
  readonly failedRef: Readonly<RefObject<Failed>>
  readonly notify: Notify
  readonly s: Translate
}

export interface AgentServerState {
  /** Absent where the host has no server that answers, as in a browser tab. */
  readonly status?: Status
  /** The dialog that connects an agent is open. */
  readonly dialogOpen: boolean
  openDialog(): void
  closeDialog(): void
  changeEnabled(enabled: boolean): Promise<void>
  changeMode(mode: Mode): Promise<void>
  newToken(): Promise<void>
}

/** The agent server of this machine, and the dialog that connects an agent to it. */
export function useAgentServer(given: AgentServerGiven): AgentServerState {
  const { agent, failedRef } = given
  const latest = useLatest(given)
  const [held, setHeld] = useState<{ readonly of: AgentGateway; readonly status: Status }>()
  const [dialogOpen, setDialogOpen] = useState(false)

  useEffect(() => {
    if (!agent) return
    let isListening = true
    let isTold = false
    const stop = agent.onStatus((status) => {
      isTold = true
      if (isListening) setHeld({ of: agent, status })
    })
    agent.status().then(
      // What was told meanwhile is newer than this answer.
      (status) => isListening && !isTold && setHeld({ of: agent, status }),
      (cause: unknown) => isListening && failedRef.current('agent.status', cause),
    )
    return () => {
      isListening = false
      stop()
    }
  }, [agent, failedRef])

  const acts = useMemo(() => {
    const change = async (where: string, ask: (server: AgentGateway) => Promise<Status>) => {
      const { agent: server, notify, s } = latest.current
      if (!server) return
      try {
        setHeld({ of: server, status: await ask(server) })
      } catch (cause) {
        latest.current.failedRef.current(where, cause)
        notify(s('agent.changeFailed', { message: reasonIn(cause, s) }), 'error')
      }
    }
    return {
      openDialog: () => setDialogOpen(true),
      closeDialog: () => setDialogOpen(false),
      changeEnabled: (enabled: boolean) =>
        change('agent.configure', (server) => server.configure({ enabled })),
      changeMode: (mode: Mode) => change('agent.configure', (server) => server.configure({ mode })),
      newToken: () => change('agent.newToken', (server) => server.newToken()),
    }
  }, [latest])

  const status = held && held.of === agent ? held.status : undefined
  return useMemo(() => ({ ...(status && { status }), dialogOpen, ...acts }), [status, dialogOpen, acts])
}
