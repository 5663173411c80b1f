import type { AgentPatch } from '#bridge/channels/agent.ts'
import type { Secrets } from '#desktop/secrets.ts'
import { isAgentMode } from '#shared/agentTools/agentModes.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { log } from '../log/hostLog.ts'
import { frontPage, tellAllPages, tellPage } from '../requests/applicationPages.ts'
import { onPageRequest } from '../requests/onPageRequest.ts'
import { agentRelay } from './agentRelay.ts'
import { type AgentServer, agentServer } from './agentServer.ts'
import { keptAgentSettings } from './agentSettings.ts'

interface AgentHost {
  readonly userData: string
  readonly version: string
  readonly secrets: Secrets
}

/** The server for agents, with the channels by which pages switch it and answer its calls. */
export function registerAgentChannels({ userData, version, secrets }: AgentHost): AgentServer {
  const say = (line: string) => log('agent', line)
  const tell = () => tellAllPages('agent:status', server.status())
  const relay = agentRelay({
    page: frontPage,
    send: (page, request) => tellPage(page, 'agent:request', request),
    changed: tell,
    log: say,
  })
  const server = agentServer({
    version,
    kept: keptAgentSettings(userData, secrets, say),
    relay,
    tell,
    log: say,
  })

  onPageRequest('agent:answer', async (from, id, answer) => relay.answer(from, id, answer))
  onPageRequest('agent:configure', (_, said) => {
    const patch = patchFrom(said)
    return patch ? server.configure(patch) : server.status()
  })
  onPageRequest('agent:newToken', server.newToken)
  onPageRequest('agent:status', server.status)
  return server
}

function patchFrom(value: unknown): AgentPatch | undefined {
  const { mode, enabled } = recordOf(value)
  if (isAgentMode(mode)) return { mode }
  return typeof enabled === 'boolean' ? { enabled } : undefined
}
