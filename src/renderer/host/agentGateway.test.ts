import { expect, test } from 'vitest'

import type { DesktopBridge } from '#bridge/desktopBridge.ts'
import type { AgentRequest } from '#shared/agentTools/agentAnswer.ts'

import { type AgentHandler, DesktopAgentGateway } from './agentGateway.ts'

test.each<{ what: string; answer: AgentHandler; sent: unknown }>([
  {
    what: 'an answer goes back as it is',
    answer: () => ({ ok: true, content: [] }),
    sent: { ok: true, content: [] },
  },
  {
    what: 'a failure becomes an answer too',
    answer() {
      throw new Error('no scope is open')
    },
    sent: { ok: false, refusal: 'agent.noAnswer', detail: 'no scope is open' },
  },
])('$what, under the id of its request', async ({ answer, sent }) => {
  let ask: ((request: AgentRequest) => void) | undefined
  const answered = new Promise((resolve) => {
    const agent = {
      onRequest: (listener: typeof ask) => (ask = listener),
      answer: async (...given: unknown[]) => resolve(given),
    }
    new DesktopAgentGateway(agent as unknown as DesktopBridge['agent']).on(answer)
  })
  ask?.({ id: 'call-1', tool: 'scope.read', args: {} })
  expect(await answered).toEqual(['call-1', sent])
})
