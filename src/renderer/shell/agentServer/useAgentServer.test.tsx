import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { AgentGateway } from '#renderer/host/agentGateway.ts'

import { useAgentServer } from './useAgentServer.ts'

type Status = Awaited<ReturnType<AgentGateway['status']>>
const OFF: Status = { kind: 'off' }
const LISTENING: Status = { kind: 'listening', port: 7000, token: 'secret', mode: 'both' }

function open(server: Partial<AgentGateway> = {}) {
  const told: { status?: (status: Status) => void } = {}
  const agent: AgentGateway = {
    id: 'desktop',
    on: () => () => {},
    status: async () => OFF,
    onStatus: (listener) => {
      told.status = listener
      return () => delete told.status
    },
    configure: async () => LISTENING,
    newToken: () => Promise.reject(new Error('no room')),
    ...server,
  }
  const failed = vi.fn()
  const notify = vi.fn()
  const given = { agent, failedRef: { current: failed }, notify, s: (key: string) => key }
  const { result } = renderHook(() => useAgentServer(given))
  return { state: () => result.current, tell: (status: Status) => told.status?.(status), failed, notify }
}

test('a change that fails says so, and leaves the server as it was', async () => {
  const { state, failed, notify } = open()
  await waitFor(() => expect(state().status).toEqual(OFF))
  await act(async () => state().changeEnabled(true))
  expect(state().status).toEqual(LISTENING)
  await act(async () => state().newToken())
  expect(state().status).toEqual(LISTENING)
  expect(failed).toHaveBeenCalledWith('agent.newToken', expect.any(Error))
  expect(notify).toHaveBeenCalledWith('agent.changeFailed', 'error')
})

test('what the server tells meanwhile stands over its first answer', async () => {
  let answer: (status: Status) => void = () => {}
  const { state, tell } = open({ status: () => new Promise((resolve) => (answer = resolve)) })
  act(() => tell(LISTENING))
  await act(async () => answer(OFF))
  expect(state().status).toEqual(LISTENING)
})

test('a host without a server offers nothing', async () => {
  const { state, failed, notify } = open({ status: () => Promise.reject(new Error('nobody answers')) })
  await waitFor(() => expect(failed).toHaveBeenCalledWith('agent.status', expect.any(Error)))
  expect(state().status).toBeUndefined()
  expect(notify).not.toHaveBeenCalled()
})
