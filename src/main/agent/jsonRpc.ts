import {
  type AgentAnswer,
  type AgentRefusal,
  type AgentRequest,
  refused,
} from '#shared/agentTools/agentAnswer.ts'
import type { AgentMode } from '#shared/agentTools/agentModes.ts'
import { CODE_TOOLS, isCodeTool } from '#shared/agentTools/codeTools.ts'
import { codeInstructions, INSTRUCTIONS } from '#shared/agentTools/instructions.ts'
import { refusalText } from '#shared/agentTools/refusalSentences.ts'
import { LISTED_READ_ONLY, TOOLS, toolSpec } from '#shared/agentTools/toolList.ts'
import { RESOURCE_LIST, RESOURCE_READ } from '#shared/agentTools/toolNames.ts'
import type { ToolSpec } from '#shared/agentTools/toolSpec.ts'
import { isRecord, recordOf } from '#shared/files/jsonRecord.ts'

export const RPC = {
  parse: -32700,
  invalidRequest: -32600,
  methodNotFound: -32601,
  invalidParams: -32602,
} as const

/** Answered when a client asks for a version that is not spoken here. */
const PROTOCOL_VERSION = '2025-06-18'
const SPOKEN_VERSIONS: readonly unknown[] = ['2025-11-25', PROTOCOL_VERSION, '2025-03-26', '2024-11-05']

export interface AgentClient {
  readonly name: string
  readonly version: string
}

/** Carries calls to a page, and hears of clients. */
export interface Relay {
  /** Never fails: without a page, or an answer of it, this is a refusal. */
  ask(call: Pick<AgentRequest, 'args' | 'tool'>): Promise<AgentAnswer>
  onInitialized(client: AgentClient): void
  onClosed(): void
}

export interface Answering {
  readonly relay: Relay
  readonly server: AgentClient
  readonly mode: AgentMode
}

interface JsonRpcRequest {
  readonly method: string
  /** Without one the message is a notification. */
  readonly id?: unknown
  readonly params?: unknown
}

type Outcome =
  | { readonly result: unknown }
  | { readonly error: { readonly code: number; readonly message: string } }

type JsonRpcAnswer = Outcome & { readonly jsonrpc: '2.0'; readonly id: unknown }

export function isJsonRpcRequest(value: unknown): value is JsonRpcRequest {
  return isRecord(value) && value.jsonrpc === '2.0' && typeof value.method === 'string'
}

export function failure(code: number, message: string, id: unknown = null): JsonRpcAnswer {
  return { jsonrpc: '2.0', id, ...error(code, message) }
}

/** Answers one message; nothing for a notification, on which nothing is done either. */
export async function respond(
  message: JsonRpcRequest,
  answering: Answering,
): Promise<JsonRpcAnswer | undefined> {
  if (!('id' in message)) return undefined
  const method = Object.hasOwn(METHODS, message.method) ? METHODS[message.method] : undefined
  const outcome = method
    ? await method(recordOf(message.params), answering)
    : error(RPC.methodNotFound, `method not found: ${message.method}`)
  return { jsonrpc: '2.0', id: message.id, ...outcome }
}

type Method = (params: Readonly<Record<string, unknown>>, answering: Answering) => Outcome | Promise<Outcome>

const METHODS: Readonly<Record<string, Method>> = {
  initialize({ protocolVersion, clientInfo }, { relay, server, mode }) {
    const { name, version } = recordOf(clientInfo)
    relay.onInitialized({
      name: typeof name === 'string' && name !== '' ? name : 'an agent',
      version: typeof version === 'string' ? version : '',
    })
    return {
      result: {
        protocolVersion: SPOKEN_VERSIONS.includes(protocolVersion) ? protocolVersion : PROTOCOL_VERSION,
        capabilities: { tools: {}, resources: {} },
        serverInfo: server,
        instructions: [INSTRUCTIONS, codeInstructions(mode)].filter(Boolean).join(' '),
      },
    }
  },
  ping: () => ({ result: {} }),
  'tools/list': (_params, { mode }) => ({
    result: {
      tools: [
        ...(mode === 'code' ? [] : TOOLS.map((tool) => listed(tool, { openWorldHint: false }))),
        ...(mode === 'tools' ? [] : CODE_TOOLS.map((tool) => listed(tool))),
      ],
    },
  }),
  async 'tools/call'({ name, arguments: args = {} }, { relay, mode }) {
    if (typeof name !== 'string') return error(RPC.invalidParams, 'tools/call needs a name')
    return { result: toolResult(notOffered(name, mode) ?? (await relay.ask({ tool: name, args }))) }
  },
  async 'resources/list'(_params, { relay }) {
    return { result: asJson(await relay.ask({ tool: RESOURCE_LIST, args: {} })) ?? { resources: [] } }
  },
  async 'resources/read'({ uri }, { relay }) {
    const result = asJson(await relay.ask({ tool: RESOURCE_READ, args: { uri } }))
    return result === undefined ? error(RPC.invalidParams, `no such resource: ${String(uri)}`) : { result }
  },
}

function error(code: number, message: string): Outcome {
  return { error: { code, message } }
}

/** Through these an agent can remove whatever it can by the tools that say so. Some ask the person only before those. */
const REMOVES_TOO: readonly string[] = ['batch', 'call', 'run']

function listed({ name, description, inputSchema, tier }: ToolSpec, hints: object = {}) {
  const annotations = {
    readOnlyHint: tier === 'read' || LISTED_READ_ONLY.includes(name),
    destructiveHint: name.endsWith('.remove') || REMOVES_TOO.includes(name),
    ...hints,
  }
  return { name, description, inputSchema, annotations }
}

function notOffered(name: string, mode: AgentMode): AgentRefusal | undefined {
  if (mode === 'code' && toolSpec(name)) {
    const detail = `${name} is not offered as a tool in code mode: call it in a script (api.describe)`
    return refused('agent.unknownTool', detail)
  }
  return mode === 'tools' && isCodeTool(name) ? refused('agent.unknownTool', name) : undefined
}

/** A refused call is a result too, so that the agent reads why, and what to do instead. */
function toolResult(answer: AgentAnswer): object {
  if (answer.ok) return { content: answer.content }
  return { content: [{ type: 'text', text: refusalText(answer.refusal, answer.detail) }], isError: true }
}

function asJson(answer: AgentAnswer): unknown {
  const [block] = answer.ok ? answer.content : []
  if (block?.type !== 'text') return undefined
  try {
    return JSON.parse(block.text)
  } catch {
    return undefined
  }
}
