/*
 * Tests what an agent can do through the session of an open workspace, and that its changes share
 * the person's history, undo and read-only state. Most tests start from `opened`, which mounts a
 * workspace with one application and one landscape and sends tool calls through `answerCall`
 * inside `act`. A text answer comes back parsed and a refusal as it is, so tests can match on
 * either.
 */
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { answerCall } from '#renderer/agent/calls/answerCall.ts'
import { element, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

const shop = element('shop', 'application')
const PNG =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNkYAAAAAYAAjCB0C8AAAAASUVORK5CYII='

/**
 * The options go on to `openWorkspace`, for instance to make the scope read-only or to add other
 * scopes.
 */
async function opened(options = {}) {
  const workspace = await openWorkspace({ elements: [shop], diagrams: [landscape('now')] }, options)
  const session = workspace.frame.get().session!
  const call = (tool: string, args: object) =>
    workspace.act(async () => {
      const answer = await answerCall({ tool, args }, { session })
      // A refused call has no content to read, so `block` is undefined and the whole answer is
      // returned with its `refusal`.
      const [block] = answer.ok ? answer.content : []
      return block?.type === 'text' ? JSON.parse(block.text) : answer
    })
  return { ...workspace, session, call, names: () => workspace.model().elements.map(({ name }) => name) }
}

test('what an agent changes is the person’s to see, to undo and to guard the next change by', async () => {
  const { call, names, command, session } = await opened()
  // Taken before the call, so the first guarded change matches the revision and goes through.
  const before = session.revision()
  const { revision } = await call('element.add', { name: 'Billing', ifRevision: before })
  expect(revision).toBeGreaterThan(before)
  expect(names()).toContain('Billing')
  expect(session.history().at(-1)).toMatchObject({ origin: 'agent' })
  command('undo')
  expect(names()).not.toContain('Billing')
  // The undo came after the revision that the agent was given, so the same guard now refuses.
  expect(await call('element.add', { name: 'Late', ifRevision: revision })).toMatchObject({
    refusal: 'agent.stale',
  })
})

test('only what an agent did since its session began is taken back', async () => {
  const { act, call, frame, names, session } = await opened()
  await call('element.add', { name: 'Earlier' })
  // One millisecond past the earlier step, which therefore falls outside the run.
  const since = session.history().at(-1)!.at + 1
  // Waits on the real clock. If the first step was at 1000, `since` is 1001 and the next step is
  // made at 1002 or later; without the wait both could share a millisecond and neither would
  // count.
  await expect.poll(Date.now).toBeGreaterThan(since)
  await call('element.add', { name: 'Billing' })
  const { screen: facts } = frame.get()
  const run = facts?.kind === 'workspace' ? facts.agentRun?.(since) : undefined
  await act(() => run?.undo?.())
  // Fails as well if no undo was offered, since the optional calls above would then do nothing and
  // Billing would remain.
  expect(names()).toEqual(['shop', 'Earlier'])
})

test('where the person may only read, so may the agent', async () => {
  const { call, session } = await opened({ readOnly: true })
  expect(await call('element.add', { name: 'x' })).toMatchObject({ refusal: 'agent.readOnly' })
  // The session itself refuses too, not just the tool call in front of it.
  expect(session.dispatch({ type: 'element.remove', id: 'shop' })).toBeUndefined()
})

test('a drawing is not replaced by what is none', async () => {
  const { call, model } = await opened()
  const { id } = await call('diagram.create', { kind: 'drawing', name: 'Sketch' })
  const before = model()
  // A tag left open, tags that do not match, and well-formed XML with a root that is no drawing.
  for (const xml of ['<mxfile><diagram', '<mxfile><a></mxfile>', '<svg/>']) {
    expect(await call('diagram.update', { id, xml })).toMatchObject({ refusal: 'agent.badArguments' })
  }
  // Compares identity: the refused updates have not even replaced the model by an equal copy.
  expect(model()).toBe(before)
  expect(await call('diagram.update', { id, xml: '<mxGraphModel/>' })).toMatchObject({ changed: ['drawing'] })
})

test('a record tells what was done to it', async () => {
  const { call, record, session } = await opened()
  // Recording before and after the update keeps the two apart, so the list below has two entries.
  await record()
  await call('element.update', { id: 'shop', name: 'Web shop' })
  await session.save()
  await record()
  const about = { kind: 'element', id: 'shop' }
  // The array has to have exactly two entries, the rename first; the empty object accepts whatever
  // the other one says.
  expect(await call('changes.list', { about })).toMatchObject({
    kept: true,
    changes: [{ by: 'me', what: expect.stringContaining('Web shop') }, {}],
  })
})

test('what an agent pointed at on a board is not gone to again on a chart that is opened later', async () => {
  const { act, frame, views } = await openWorkspace({
    elements: [element('Sales', 'actor', { unitTypeId: 'team' })],
    diagrams: [
      landscape('now', { members: [{ id: 'Sales' }] }),
      { id: 'chart', kind: 'chart', name: 'Teams', members: [] },
    ],
  })
  const { focus, selected } = frame.get().session!.renderer!
  await act(() => focus('Sales', 'now'))
  await expect.poll(selected).toBe('Sales')
  // Clears the selection on the board, so a row selected later on the chart could only come from
  // the old focus request.
  await userEvent.keyboard('{Escape}')
  await expect.poll(selected).toBeUndefined()
  await userEvent.click(views.getByRole('tab', { name: 'Teams' }))
  const row = await screen.findByRole('treeitem', { name: 'Sales' })
  expect(row.getAttribute('aria-selected')).toBe('false')
})

test('a picture is kept as what it is, whatever its address claims', async () => {
  const { session, act } = await opened()
  await act(() => session.addImage?.({ file: 'logo.png', url: PNG }))
  expect(session.images()).toMatchObject([{ mediaType: 'image/png', width: 1 }])
  // The same bytes under a name that implies another type are refused.
  await expect(session.addImage?.({ file: 'logo.jpg', url: PNG })).rejects.toThrow('shell.imageBadType')
  await expect(session.addImage?.({ file: 'logo.png', url: 'nonsense' })).rejects.toThrow(
    'shell.imageUnreadable',
  )
  // Neither refused picture has left an entry behind.
  expect(session.images()).toHaveLength(1)
})

test('what the checks find follows the open scope as it is now', async () => {
  const { call, session } = await opened()
  // Asks the tree again at each call, so the second expectation sees the model after the removal.
  const found = () => session.tree.findings().map(({ id }) => id)
  expect(found()).toEqual(['shop'])
  await call('element.remove', { id: 'shop' })
  expect(found()).toEqual([])
})

test('an agent is not told that a scope took a type which could not be written', async () => {
  const typed = ['shops', 'sales']
  const { act, session, stored } = await opened({ others: { shops: {} }, closed: typed })
  const follow = () => session.followScopeTypes?.(new Map(typed.map((path) => [path, 'team'])))
  // Both scopes are closed to writing, so neither path may be in the answer.
  expect(await act(follow)).toEqual([])
  expect((await stored('sales'))?.unitTypeId).toBeUndefined()
})

test('a scope takes the type of a unit that serves it, once', async () => {
  const { session, stored, act } = await opened({ others: { shops: {} } })
  const typed = ['shops', 'sales']
  const follow = () => act(() => session.followScopeTypes?.(new Map(typed.map((path) => [path, 'team']))))
  expect(await follow()).toEqual(typed)
  // Noted after the first run, to show below that the second run wrote nothing.
  const revisions = await Promise.all(typed.map(async (path) => (await stored(path))!.revision))
  // The answer names both scopes again, although they already have the type.
  expect(await follow()).toEqual(typed)
  for (const [at, path] of typed.entries()) {
    expect(await stored(path)).toMatchObject({ unitTypeId: 'team', revision: revisions[at] })
  }
})
