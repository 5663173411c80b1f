import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import {
  AGENT_ROUTES,
  agentChangesIn,
  type ChangedRow,
  changedRowsIn,
  type ConnectedAgents,
  connectedIn,
  type AgentChange as ToldChange,
} from '#shared/protocol/agentsAnswer.ts'
import { textIn } from '#shared/protocol/readFields.ts'

import type { AskedServer } from '../copy/ask.ts'
import { askJson } from '../copy/askJson.ts'
import { summaryIn } from '../notices/recentActivity.ts'

export interface AgentChange extends Omit<ToldChange, 'summary'> {
  readonly summary: ActivityLine
}

interface AskedToken {
  readonly name: string
  readonly scopes: readonly string[]
  readonly days: number
}

/** What a server knows of the agents that work on it for somebody. Whatever cannot be read is answered with nothing. */
export interface AgentsClient {
  /** Where an agent reaches the server. */
  readonly address: string
  connected(): Promise<ConnectedAgents | undefined>
  /** The secret is told this once, and kept nowhere. */
  mint(asked: AskedToken): Promise<{ readonly secret: string } | { readonly refused: string | undefined }>
  /** Answers whether the agent is shut out now. */
  revoke(kind: 'client' | 'token', id: string): Promise<boolean>
  changes(days: number): Promise<readonly AgentChange[] | undefined>
  change(scope: string, seq: number): Promise<readonly ChangedRow[] | undefined>
  /** Answers why it was refused. */
  putBack(scope: string, seqs: readonly number[]): Promise<string | undefined>
}

export interface AgentsClientSettings extends Pick<AskedServer, 'fetch' | 'origin'> {
  /** The word for an address that this person may not know. */
  elsewhere(): string
}

export function agentsClient({ elsewhere, ...server }: AgentsClientSettings): AgentsClient {
  async function read<Answer>(route: string, answerIn: (body: unknown) => Answer | undefined) {
    const { ok, body } = await askJson(server, route)
    return ok ? answerIn(body) : undefined
  }
  return {
    address: server.origin + AGENT_ROUTES.agents,
    connected: () => read(AGENT_ROUTES.connected, connectedIn),
    async mint(asked) {
      const { body } = await askJson(server, AGENT_ROUTES.tokens, asked)
      const { secret, sentence, refused } = recordOf(body)
      return typeof secret === 'string' ? { secret } : { refused: textIn(sentence) ?? textIn(refused) }
    },
    revoke: async (kind, id) => (await askJson(server, AGENT_ROUTES.revoke, { kind, id })).ok,
    changes: (days) =>
      read(`${AGENT_ROUTES.changes}?days=${days}`, (body) =>
        agentChangesIn(body)?.flatMap((change) => {
          const summary = summaryIn(change.summary, elsewhere)
          return summary ? [{ ...change, summary }] : []
        }),
      ),
    change: (scope, seq) =>
      read(`${AGENT_ROUTES.change}?scope=${encodeURIComponent(scope)}&seq=${seq}`, changedRowsIn),
    async putBack(scope, seqs) {
      const { body } = await askJson(server, AGENT_ROUTES.putBack, { scope, seqs })
      const { seq, refused } = recordOf(body)
      return typeof seq === 'number' ? undefined : (textIn(refused) ?? 'unreachable')
    },
  }
}
