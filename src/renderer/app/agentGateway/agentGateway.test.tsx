import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'

import type { AgentGateway, AgentHandler } from '#renderer/host/agentGateway.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
import { openedScope } from '#test/drivers/frameDriver.tsx'

import { goAsAgent } from './goAsAgent.ts'
import { useAgentShell } from './useAgentShell.ts'

const CONNECTED = { kind: 'connected', client: { name: 'Scribe', version: '1' } }

/** A window whose agent server stands thus, and an agent that calls it. */
function windowOf(status: object = CONNECTED, sourceNeeded = false) {
  let answer: AgentHandler | undefined
  const gateway = { on: (handler: AgentHandler) => ((answer = handler), () => {}) } as AgentGateway
  const frame = frameStore()
  const given = (now: object) =>
    ({
      frame,
      agentServer: { status: now },
      findings: {},
      people: {},
      services: {},
      moves: {},
      sourceNeeded,
    }) as never
  let drawn = 0
  const { result, rerender } = renderHook(
    (now: object) => {
      drawn += 1
      return useAgentShell(gateway, given(now))
    },
    { initialProps: status },
  )
  return {
    call: (tool: string, args: object = {}, agent = 1) =>
      act(async () => answer!({ id: '1', tool, args, agent })),
    state: () => result.current.driving,
    stop: () => act(() => result.current.stop()),
    drawn: () => drawn,
    frame,
    status: rerender,
  }
}

test('the person sees an agent drive until it leaves, and counting its calls draws nothing', async () => {
  const { call, state, drawn, status } = windowOf()
  expect(await call('session.start', { purpose: 'Tidy up' })).toMatchObject({ ok: true })
  expect(state().session).toMatchObject({ client: 'Scribe', purpose: 'Tidy up' })
  const before = drawn()
  await call('session.start')
  expect(drawn()).toBe(before)
  status({ kind: 'listening' })
  await waitFor(() => expect(state()).toEqual({}))
})

test('an agent waits until the person has chosen where work is kept', async () => {
  const { call, state } = windowOf(CONNECTED, true)
  expect(await call('session.start')).toMatchObject({ refusal: 'agent.noProject' })
  expect(state()).toEqual({})
})

test('another agent begins a session of its own', async () => {
  const { call, state } = windowOf()
  await call('session.start', { purpose: 'Tidy up' })
  await call('session.start', {}, 2)
  expect(state().session).not.toHaveProperty('purpose')
})

test('whatever moves the screen while an agent drives counts as its doing, but for what a source moves', async () => {
  const { call, frame } = windowOf()
  const moved = (id: string, by?: 'provider') => {
    frame.set({ place: { scope: '', page: 'board', id }, movedBy: by })
    return frame.get().movedBy
  }
  expect(moved('one')).toBeUndefined()
  await call('session.start')
  expect([moved('two'), moved('three', 'provider')]).toEqual(['agent', 'provider'])
})

test('once stopped, an agent drives again only when it is asked to', async () => {
  const { call, state, stop } = windowOf()
  await call('session.start')
  stop()
  expect(state().stopped).toMatchObject({ client: 'Scribe' })
  expect(await call('session.end')).toMatchObject({ refusal: 'agent.stopped' })
  await call('session.start')
  expect(state().stopped).toBeUndefined()
})

test('a move of an agent has arrived once the screen of the scope is there', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const frame = frameStore()
  const to = { scope: 'sales', page: 'board', id: 'now' }
  const arrives = goAsAgent(frame, () => frame.set({ place: to, open: openedScope('sales') }), to)
  setTimeout(() => frame.set({ session: { scope: 'sales' } as OpenSession }), 14_000)
  await vi.advanceTimersByTimeAsync(14_000)
  expect(await arrives).toBe(true)

  const documentation = { scope: 'sales', page: 'documentation' }
  const first = { ...documentation, page: 'document', id: 'shop' }
  expect(await goAsAgent(frame, () => frame.set({ place: first }), documentation)).toBe(true)
  const activity = { scope: 'sales', page: 'activity' }
  const beside = { ...documentation, panel: 'activity' } as const
  expect(await goAsAgent(frame, () => frame.set({ place: beside }), activity)).toBe(true)

  const stays = goAsAgent(frame, (_to, how) => how?.stay?.(), { scope: '', page: 'home' })
  expect(await stays).toBe(false)
  const late = goAsAgent(frame, () => {}, { scope: '', page: 'home' })
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await late).toBe(false)
})
