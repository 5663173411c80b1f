/*
 * Draws the connect dialog in several states of the agent server, with no server running. The
 * exported samples differ in the status they pass to one helper, which puts the dialog inside the
 * shell, frame and parts contexts. They share one frame store, made when the module loads.
 */
import type { AgentServerState } from '#renderer/shell/agentServer/useAgentServer.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'

import { ConnectAgentDialog } from '../ConnectAgentDialog.tsx'

const LISTENING = {
  kind: 'listening',
  port: 51_739,
  token: '6f1d0c9a72e84b35a1c7d20f9be4638851e0c2ad7f93b614',
  mode: 'both',
} as const
const FRAME = frameStore()

export const AgentServerOn = () => <Connecting status={LISTENING} />
export const AgentServerOff = () => <Connecting status={{ kind: 'off' }} />
/**
 * The spread keeps port 51739 while movedFrom says 51700, so the two differ as they would after a
 * move.
 */
export const AgentServerMoved = () => (
  <Connecting
    status={{ ...LISTENING, kind: 'connected', client: { name: 'Scribe', version: '1' }, movedFrom: 51_700 }}
  />
)
export const AgentServerInBrowser = () => <Connecting />

function Connecting({ status }: Pick<AgentServerState, 'status'>) {
  const agentServer = { ...(status && { status }), dialogOpen: true, closeDialog() {} }
  // The cast hides what is left out: a part the dialog reads beyond these three would be undefined
  // at run time, with no type error.
  const parts = { agentServer, moves: {}, provider: {} } as unknown as ShellParts
  return (
    <ShellContext value={{ kind: {} } as OpenShell}>
      <FrameStoreContext value={FRAME}>
        <PartsContext value={parts}>
          <ConnectAgentDialog />
        </PartsContext>
      </FrameStoreContext>
    </ShellContext>
  )
}
