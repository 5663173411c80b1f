import type { TransactionalStore } from '#renderer/storage/transactions/transactionalStore.ts'
import { accountOf } from '#shared/protocol/accountOf.ts'
import { type AgentAccess, AGENT_ROUTES } from '#shared/protocol/agentsAnswer.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { writesSomewhere } from '#shared/protocol/grants.ts'

import { said } from '../repositories/repositoryRoute.ts'
import { forPerson, type RouteTable } from '../requests/routeTable.ts'

const DAY_MS = 86_400_000

/** The tokens that somebody gives out. No agent reaches this server, so none has changed anything. */
export function agentRoutes(store: TransactionalStore): RouteTable {
  const keyOf = (person: HostedPerson) => `tokens ${accountOf(person)}`
  const change = (person: HostedPerson, by: (tokens: readonly AgentAccess[]) => readonly AgentAccess[]) =>
    store.transaction(['meta'], 'write', async (tx) => {
      const tokens = by(((await tx.get('meta', keyOf(person))) as readonly AgentAccess[] | undefined) ?? [])
      tx.put('meta', keyOf(person), tokens)
      return tokens
    })
  return {
    [`GET ${AGENT_ROUTES.connected}`]: forPerson(async ({ person }) =>
      Response.json({
        tokens: await change(person, (tokens) => tokens),
        clients: [],
        mayWrite: writesSomewhere(person),
      }),
    ),
    [`GET ${AGENT_ROUTES.changes}`]: forPerson(() => Response.json({ changes: [] })),
    [`POST ${AGENT_ROUTES.tokens}`]: forPerson(async ({ request, person }) => {
      const { name, scopes, days } = await said<Pick<AgentAccess, 'name' | 'scopes'> & { days: number }>(
        request,
      )
      const token = { id: crypto.randomUUID(), name, scopes, expiresAt: Date.now() + days * DAY_MS }
      await change(person, (tokens) => [...tokens, token])
      return Response.json({ secret: crypto.randomUUID() })
    }),
    [`POST ${AGENT_ROUTES.revoke}`]: forPerson(async ({ request, person }) => {
      const { id } = await said<{ id: string }>(request)
      await change(person, (tokens) => tokens.filter((token) => token.id !== id))
      return new Response(null, { status: 204 })
    }),
  }
}
