import type { AgentPatch, AgentStatus } from '#bridge/channels/agent.ts'
import { refused } from '#shared/agentTools/agentAnswer.ts'
import { type AgentMode, DEFAULT_AGENT_MODE } from '#shared/agentTools/agentModes.ts'
import { given } from '#shared/given.ts'
import { oneByOne } from '#shared/oneByOne.ts'

import type { AgentRelay } from './agentRelay.ts'
import { type AgentSettings, type KeptAgentSettings, mintToken } from './agentSettings.ts'
import { type Listener, listen } from './httpEndpoint.ts'
import type { Relay } from './jsonRpc.ts'

const SERVER_NAME = 'brackwyn-architecture-management-tool'

interface AgentServerHost {
  readonly version: string
  readonly kept: KeptAgentSettings
  readonly relay: AgentRelay
  tell(status: AgentStatus): void
  log(line: string): void
}

export interface AgentServer {
  status(): AgentStatus
  /** At the start of the application: runs the server when the person has left it on. */
  begin(): Promise<void>
  stop(): Promise<void>
  configure(patch: AgentPatch): Promise<AgentStatus>
  newToken(): Promise<AgentStatus>
}

interface Running extends Listener {
  readonly token: string
  readonly movedFrom?: number
}

/** The server that agents of this machine connect to, as the person has it. */
export function agentServer({ version, kept, relay, tell, log }: AgentServerHost): AgentServer {
  let settings: AgentSettings = { enabled: false }
  let isTokenKept = true
  let running: Running | undefined
  /** Each on what the last has left: two starts at once would leave one that nobody can stop. */
  const inTurn = oneByOne()

  const mode = (): AgentMode => settings.mode ?? DEFAULT_AGENT_MODE

  function status(): AgentStatus {
    if (!running) return { kind: 'off' }
    const { port, token, movedFrom } = running
    const passing = isTokenKept ? {} : { passing: true as const }
    const listening = { port, token, mode: mode(), ...given({ movedFrom }), ...passing }
    const client = relay.client()
    return client ? { kind: 'connected', ...listening, client } : { kind: 'listening', ...listening }
  }

  /** What is left of a list of calls when the server stops reaches no page any more. */
  const whileRunning: Relay = {
    ...relay,
    ask: async (call) => (running ? relay.ask(call) : refused('agent.off')),
  }

  async function save(next: AgentSettings) {
    settings = next
    isTokenKept = await kept.save(next)
  }

  async function start() {
    if (running) return
    const { port: wanted } = settings
    let token = settings.token ?? mintToken()
    const server = { name: SERVER_NAME, version }
    const serving = { token: () => token, relay: whileRunning, server, mode }
    const listener = await listen({ port: wanted ?? 0, ...serving })
    const { port } = listener
    const hasMoved = wanted !== undefined && wanted !== port
    // Agents have gone on calling the old port, and so told their token to whoever holds it now.
    if (hasMoved) token = mintToken()
    running = { ...listener, token, ...(hasMoved && { movedFrom: wanted }) }
    log(hasMoved ? `port ${wanted} was busy; listening on ${port} instead` : `listening on ${port}`)
    // So that what the agent was given once goes on working at every later start.
    if (port !== settings.port || token !== settings.token)
      await save({ ...settings, enabled: true, port, token })
    tell(status())
  }

  async function stop() {
    if (!running) return
    const { close } = running
    running = undefined
    relay.end()
    await close()
    log('stopped listening')
    tell(status())
  }

  async function turn(enabled: boolean) {
    if (enabled) {
      await save({ ...settings, enabled })
      return start()
    }
    await stop()
    return save({ enabled, ...given({ mode: settings.mode }) })
  }

  return {
    status,
    begin: () =>
      inTurn(async () => {
        settings = await kept.read()
        if (settings.enabled) await start()
      }).catch((cause: unknown) => log(`could not start: ${String(cause)}`)),
    stop: () => inTurn(stop),
    configure: (patch) =>
      inTurn(async () => {
        if ('enabled' in patch) await turn(patch.enabled)
        else {
          await save({ ...settings, mode: patch.mode })
          log(`offering ${patch.mode}`)
          tell(status())
        }
        return status()
      }),
    newToken: () =>
      inTurn(async () => {
        const isOn = running !== undefined || settings.enabled
        await stop()
        await save({ ...settings, token: mintToken() })
        if (isOn) await start()
        return status()
      }),
  }
}
