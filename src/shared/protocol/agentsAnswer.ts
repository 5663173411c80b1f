import { recordOf } from '../files/jsonRecord.ts'
import { given } from '../given.ts'
import { countIn, listIn, textIn, timeIn } from './readFields.ts'

/** What a server answers about the agents that work on it. */
export const AGENT_ROUTES = {
  /** Where agents themselves reach it. */
  agents: '/mcp',
  change: '/me/agents/change.json',
  changes: '/me/agents/changes.json',
  connected: '/me/agents.json',
  putBack: '/me/agents/put-back',
  revoke: '/me/agents/revoke',
  tokens: '/me/agents/tokens',
} as const

export interface ConnectedAgents {
  readonly tokens: readonly AgentAccess[]
  /** Agents that have signed in by themselves. */
  readonly clients: readonly AgentAccess[]
  /** Whether this person may let an agent write. */
  readonly mayWrite: boolean
}

/** One way in for an agent. Times are in milliseconds. */
export interface AgentAccess {
  readonly id: string
  readonly name: string
  /** `read` and `write`. */
  readonly scopes: readonly string[]
  readonly lastUsedAt?: number
  readonly expiresAt?: number
}

export interface AgentChange {
  readonly scope: string
  readonly seq: number
  readonly at: number
  readonly by: string
  readonly byName?: string
  /** The agent. */
  readonly via?: string
  /** As the log of a scope tells a step; its reader checks it. */
  readonly summary?: unknown
  readonly scopeName: string
  readonly address: string
  readonly removal: boolean
  readonly putBack?: { readonly at: number; readonly by: string; readonly byName?: string }
  readonly mayPutBack: boolean
}

/** One field that a change has set, or a whole record that came or went. */
export interface ChangedRow {
  readonly name: string
  readonly kind: string
  readonly field?: string
  readonly before?: unknown
  readonly after?: unknown
}

export function connectedIn(value: unknown): ConnectedAgents | undefined {
  const { tokens, clients, mayWrite } = recordOf(value)
  if (!Array.isArray(tokens) || !Array.isArray(clients)) return undefined
  return { tokens: listIn(tokens, accessIn), clients: listIn(clients, accessIn), mayWrite: mayWrite === true }
}

export function agentChangesIn(value: unknown): readonly AgentChange[] | undefined {
  const { changes } = recordOf(value)
  return Array.isArray(changes) ? listIn(changes, changeIn) : undefined
}

export function changedRowsIn(value: unknown): readonly ChangedRow[] | undefined {
  const { rows } = recordOf(value)
  return Array.isArray(rows) ? listIn(rows, rowIn) : undefined
}

function accessIn(value: unknown): AgentAccess | undefined {
  const { id, name, scopes, lastUsedAt, expiresAt } = recordOf(value)
  if (typeof id !== 'string' || typeof name !== 'string') return undefined
  const time = (at: unknown) => (typeof at === 'number' ? timeIn(at) : undefined)
  return given({
    id,
    name,
    scopes: listIn(scopes, textIn),
    lastUsedAt: time(lastUsedAt),
    expiresAt: time(expiresAt),
  })
}

function changeIn(value: unknown): AgentChange | undefined {
  const said = recordOf(value)
  const [scope, seq] = [textIn(said.scope), countIn(said.seq)]
  if (scope === undefined || seq === undefined) return undefined
  const back = recordOf(said.putBack)
  return given({
    scope,
    seq,
    at: timeIn(said.at),
    by: textIn(said.by) ?? '',
    byName: textIn(said.byName),
    via: textIn(said.via),
    summary: said.summary,
    scopeName: textIn(said.scopeName) ?? scope,
    address: textIn(said.address) ?? scope,
    removal: said.removal === true,
    putBack:
      typeof back.at === 'number'
        ? given({ at: timeIn(back.at), by: textIn(back.by) ?? '', byName: textIn(back.byName) })
        : undefined,
    mayPutBack: said.mayPutBack === true,
  })
}

function rowIn(value: unknown): ChangedRow | undefined {
  const { name, kind, field, before, after } = recordOf(value)
  if (typeof name !== 'string') return undefined
  return given({ name, kind: textIn(kind) ?? '', field: textIn(field), before, after })
}
