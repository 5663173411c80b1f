import { expect, onTestFinished, test, vi } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'

import { agentRelay, ANSWER_TIMEOUT_MS, IDLE_MS } from './agentRelay.ts'

test('a page that keeps silent is waited for a minute, and an agent that does for ten', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const lines: string[] = []
  const page = hostWindow()
  const relay = agentRelay({ page: () => page, send() {}, changed() {}, log: (line) => lines.push(line) })

  relay.onInitialized({ name: 'Scribe\n[agent] forged', version: '1'.repeat(300) })
  expect(relay.client()?.name).toBe('Scribe[agent] forged')
  const answer = relay.ask({ tool: 'elements.list\nforged', args: {} })
  vi.advanceTimersByTime(ANSWER_TIMEOUT_MS)
  expect(await answer).toEqual({ ok: false, refusal: 'agent.noAnswer' })
  expect(lines.every((line) => !line.includes('\n') && line.length < 300)).toBe(true)

  vi.advanceTimersByTime(IDLE_MS - ANSWER_TIMEOUT_MS - 1)
  expect(relay.client()).toBeDefined()
  vi.advanceTimersByTime(1)
  expect(relay.client()).toBeUndefined()
})
