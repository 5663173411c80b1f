/*
 * Tests the agents page at several depths: the grouping into sessions as a plain function, the
 * changes tab with a faked client, the token calls against the test server, and the connect tab
 * within the whole page. The faked clients hold only the methods that a test needs and are cast to
 * the full type. Elements are found by the words a person reads, so the strings are registered
 * before the tests run.
 */
import { act, render, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import { choose, FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import { hostedServer, signedInPage } from '#test/drivers/hostedServer.ts'

import type { HostedPage } from '../source/hostedPage.ts'
import { registerAgentsStrings } from '../words/agents.ts'
import { registerHostedStrings } from '../words/hostedWords.ts'
import { type AgentChange, type AgentsClient, agentsClient } from './agentsClient.ts'
import { AgentsPage } from './AgentsPage.tsx'
import { ChangesTab } from './ChangesTab.tsx'
import { workSessions } from './workSessions.ts'

registerHostedStrings()
registerAgentsStrings()

const MINUTE = 60_000
/**
 * The seq doubles as the time in minutes: change(30) happened at 30 * 60,000 = 1,800,000 ms. Gaps
 * between changes can thus be read off their numbers.
 */
const change = (seq: number, more: Partial<AgentChange> = {}): AgentChange => ({
  scope: 'sales',
  scopeName: 'Sales',
  address: 'sales',
  seq,
  at: seq * MINUTE,
  by: 'ada',
  via: 'Scribe',
  summary: { key: 'activity.elementAdded', name: `Element ${seq}` },
  removal: false,
  mayPutBack: true,
  ...more,
})

test('an agent that rests for half an hour begins anew, and removals come first', () => {
  const changes = [
    change(1),
    change(30, { removal: true }),
    change(31),
    change(61),
    change(62, { via: 'Other' }),
  ]
  // From 1 to 30 are 29 minutes and the session goes on; from 31 to 61 are exactly 30, which
  // begins a new one. Change 62 comes a minute later but from another client, so it stands alone.
  // Sessions run from newest to oldest, and within the first the removal 30 precedes 31 and 1.
  const seqs = workSessions(changes).map((session) => session.changes.map(({ seq }) => seq))
  expect(seqs).toEqual([[62], [61], [30, 31, 1]])
})

test('all that an agent did is put back scope by scope, in its order', async () => {
  const putBack = vi.fn<AgentsClient['putBack']>().mockResolvedValue(undefined)
  // Two changes of one scope, one of another, and one that may not be put back, all by the same
  // person and client within minutes, so they form a single session with one button.
  const changes = [
    change(3),
    change(2),
    change(4, { scope: 'billing', scopeName: 'Billing' }),
    change(5, { mayPutBack: false }),
  ]
  const agents = { changes: async () => changes, putBack } as Partial<AgentsClient> as AgentsClient
  render(
    <ChangesTab head={{ title: 'Agents' }} agents={agents} you="ada" open={vi.fn()} onConnect={vi.fn()} />,
  )
  await userEvent.click(await screen.findByRole('button', { name: 'Put all of it back' }))
  await userEvent.click(
    within(screen.getByRole('dialog')).getByRole('button', { name: 'Put all of it back' }),
  )
  // The seqs are ascending within a scope, though they were not given so, and 5 is left out
  // because it may not be put back.
  expect(putBack.mock.calls).toEqual([
    ['sales', [2, 3]],
    ['billing', [4]],
  ])
  expect(await screen.findByText('It is put back in 2 scopes.')).toBeTruthy()

  // The faked changes are unchanged after the new read, so the same button is there for a second
  // try, which is now refused.
  putBack.mockResolvedValue('moved')
  await userEvent.click(screen.getByRole('button', { name: 'Put all of it back' }))
  await userEvent.click(
    within(screen.getByRole('dialog')).getByRole('button', { name: 'Put all of it back' }),
  )
  expect(await screen.findByText(/cannot be put back/)).toBeTruthy()
})

test('a token is told once, and counts until it is revoked', async () => {
  const server = await hostedServer()
  const { fetch } = signedInPage(server, 'Bo')
  const bo = agentsClient({ origin: server.origin, fetch, elsewhere: () => '' })
  // Only this answer carries the secret; the token is afterwards known by its id, which revoking
  // needs.
  expect(await bo.mint({ name: 'Scribe', scopes: ['read'], days: 7 })).toEqual({ secret: expect.any(String) })
  const [token] = (await bo.connected())!.tokens
  expect(token).toMatchObject({ name: 'Scribe', scopes: ['read'] })
  expect(await bo.revoke('token', token!.id)).toBe(true)
  expect((await bo.connected())?.tokens).toEqual([])
})

/** The tab on which an agent is connected, where nobody is let in yet. */
function openConnect(given: Partial<AgentsClient>) {
  // What a test gives is spread last and so replaces these defaults.
  const agents: Partial<AgentsClient> = {
    address: 'https://server/mcp',
    changes: async () => [],
    connected: async () => ({ tokens: [], clients: [], mayWrite: true }),
    ...given,
  }
  // Only what the page reads on these paths is there. Without signedIn, no change counts as the
  // person's own.
  const page = { current: { connected: () => ({ agents }) } } as unknown as HostedPage
  const frame = frameStore({ place: { scope: '', page: 'agents', tab: 'connect' } })
  render(
    <FrameStoreContext value={frame}>
      <AgentsPage page={page} open={vi.fn()} copyText={vi.fn()} />
    </FrameStoreContext>,
  )
  return {
    // Changes the place from outside React, so act is needed for the page to have rendered before
    // the next check.
    show: (tab: string) => act(() => choose(frame, { tab })),
    write: (words: string) => userEvent.type(screen.getByRole('textbox', { name: 'What it is for' }), words),
  }
}

test('the secret of a new token and the name of the next outlast a look at the other tab', async () => {
  // Holds the resolver of the pending mint, so the test decides when the answer arrives and can
  // type before it does.
  let answer = () => {}
  const { show, write } = openConnect({
    mint: () => new Promise((settle) => (answer = () => settle({ secret: 'told-once' }))),
  })
  await write('Scribe{Enter}')
  // The field is read-only while the token is being made, so these words must not get in; the name
  // is still just Scribe on the next line.
  await write(' lost with the answer')
  expect(screen.getByDisplayValue('Scribe')).toBeTruthy()
  answer()
  await screen.findByText('told-once')
  // The name was emptied with the success, so there is nothing left to guard.
  expect(draftHeld()).toBe(false)
  await write('Second')
  show('changes')
  // The hidden tab is still mounted but no longer accessible, so the role query finds nothing. The
  // draft is held all the same, because the page guards it and not the form.
  expect(screen.queryByRole('textbox', { name: 'What it is for' })).toBeNull()
  expect(draftHeld()).toBe(true)
  show('connect')
  expect(screen.getByText('told-once')).toBeTruthy()
  expect(screen.getByDisplayValue('Second')).toBeTruthy()
})

test('the secret of a token stays when the next token is refused', async () => {
  // Refuses by default; the line below lets only the first call succeed.
  const mint = vi.fn<AgentsClient['mint']>().mockResolvedValue({ refused: 'Too many' })
  mint.mockResolvedValueOnce({ secret: 'told-once' })
  const { write } = openConnect({ mint })
  for (const name of ['Scribe', 'Second']) {
    await write(`${name}{Enter}`)
    // In the second round this finds the secret of the first token at once, so the refusal has to
    // be awaited separately after the loop.
    await screen.findByText('told-once')
  }
  expect((await screen.findByRole('alert')).textContent).toContain('Too many')
  expect(screen.getByText('told-once')).toBeTruthy()
})

test('a token that could not be revoked is told as still let in, and a server out of reach takes no rights away', async () => {
  // Only the first read has an answer; the one that follows the failed revocation gets undefined.
  const connected = vi.fn<AgentsClient['connected']>().mockResolvedValue(undefined)
  connected.mockResolvedValueOnce({
    tokens: [{ id: 't1', name: 'Scribe', scopes: ['read'] }],
    clients: [],
    mayWrite: true,
  })
  openConnect({ connected, revoke: async () => false })
  await userEvent.click(await screen.findByRole('button', { name: 'Revoke' }))
  expect((await screen.findByRole('alert')).textContent).toContain('Scribe')
  // The second call is the read after the revocation, so the checks below run once the server has
  // been asked again.
  await act(() => vi.waitFor(() => expect(connected).toHaveBeenCalledTimes(2)))
  // The row and the right to write both come from the first answer, which outlasts the read that
  // brought none.
  expect(screen.getByRole('button', { name: 'Revoke' })).toBeTruthy()
  expect(screen.getByRole('switch', { name: 'Write' })).toHaveProperty('disabled', false)
})
