import { expect, test } from 'vitest'

import { NOT_LISTED } from '#renderer/model/treeIndex/scopeTree.ts'
import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'
import { element } from '#test/drivers/smallRecords.ts'

const view = (id: string, kind: string, more: object = {}) => ({ id, kind, name: id, members: [], ...more })
const drawing = { source: '', links: [{ elementId: 'crm' }, { elementId: 'crm' }] }

const SCOPES = {
  care: { name: 'Care', diagrams: [view('today', 'layer7'), view('chain', 'drawing', { drawing })] },
  sales: {
    elements: [
      element('crm'),
      element('desk', { ref: 'care' }),
      element('host', { kind: 'platform' }),
      element('sell', { kind: 'function' }),
    ],
    diagrams: [
      view('one', 'layer7'),
      view('two', 'container', { members: [{ id: 'crm' }] }),
      view('map', 'map'),
    ],
    decisions: [{ id: 'adr', number: 6, title: 'x', status: 'proposed', date: '', body: '', signers: [] }],
    roles: [],
  },
}

const connected = (given = {}) => connectAgent({ scopes: SCOPES, ...given })

test.each([
  { args: { id: 'map' }, asked: { scope: 'sales', page: 'map', id: 'map' } },
  { args: { page: 'map' }, asked: { scope: 'sales', page: 'map', id: 'map' } },
  {
    args: { scope: 'care', page: 'board', day: 'today' },
    asked: { scope: 'care', page: 'board', id: 'today', day: 'today' },
  },
  {
    args: { id: 'crm', page: null, tab: null },
    asked: { scope: 'sales', page: 'board', id: 'two', select: 'crm' },
  },
  { args: { id: 'host' }, asked: { scope: 'sales', page: 'document', id: 'host' } },
  { args: { page: 'element', id: 'desk' }, asked: { scope: 'care', page: 'document', id: 'desk' } },
  { args: { page: 'platform', id: 'host' }, asked: { scope: 'sales', page: 'platform', id: 'host' } },
  { args: { id: 'ADR-0006' }, asked: { scope: 'sales', page: 'decisions', id: 'adr' } },
  { args: { page: 'documentation', id: 'crm' }, asked: { scope: 'sales', page: 'documentation' } },
  { args: { page: 'operating', id: 'lead' }, asked: { scope: '', page: 'operating', id: 'lead' } },
  {
    args: { page: 'map', select: 'sell', group: 'team' },
    asked: { scope: 'sales', page: 'map', id: 'map', select: 'sell' },
  },
  { args: { scope: '' }, asked: { scope: '', page: 'home' } },
  { args: { scope: 'care' }, asked: { scope: 'care' } },
])('$args moves the app to $asked', async ({ args, asked }) => {
  const { call } = await connected()
  const said = await call('app.open', args)
  expect(said).toMatchObject({ arrived: true, agent: { client: 'Scribe', session: { calls: 1 } } })
  expect(said.asked).toEqual(asked)
  expect('revision' in said).toBe(asked.scope === 'sales')
})

const BAD = 'agent.badArguments'
test.each([
  { args: { page: 'board' }, refused: refusal(BAD, 'sales has 2 boards: say which by id (one, two)') },
  {
    args: { page: 'sheet' },
    refused: refusal('agent.unknownId', 'no sheet in sales; diagram.create makes one'),
  },
  { args: { page: 'board', id: 'map' }, refused: refusal(BAD, 'map is a map, not a board') },
  { args: { page: 'platform', id: 'crm' }, refused: refusal(BAD, 'crm is a application, not a platform') },
  { args: { page: 'plan' }, refused: refusal(BAD, '"id" is needed for page plan') },
  { args: { id: 'gone' }, refused: refusal('agent.unknownId', 'gone in sales') },
  { args: { scope: 'gone' }, refused: refusal('agent.unknownScope', 'gone') },
  { args: { page: 'operating', scope: 'care' }, refused: { refusal: BAD } },
  { args: { page: 'checks', id: 'constructor' }, refused: { refusal: 'agent.unknownId' } },
  {
    args: { page: 'map', tab: 'grid' },
    refused: refusal(BAD, '"tab" must be one of the tabs of the page: it has none'),
  },
  { args: { page: 'decisions', day: 'today' }, refused: { refusal: BAD } },
  { args: { page: 'map', day: '2026-13-01' }, refused: { refusal: BAD } },
  { args: { id: 'one', colour: 'none' }, refused: refusal(BAD, '"colour" is for page sheet, map') },
  { args: { id: 'one', focus: 'crm' }, refused: { refusal: BAD } },
  { args: { id: 'one', select: 'gone' }, refused: { refusal: 'agent.unknownId' } },
  { args: { id: 'one', select: 'crm' }, refused: { refusal: BAD } },
  {
    args: { id: 'one', field: 'name' },
    refused: { detail: expect.stringContaining('settings (name, filedUnder') },
  },
  { args: { id: 'one', edit: true }, refused: { refusal: BAD } },
])('$args moves nothing', async ({ args, refused }) => {
  const { call, now } = await connected()
  const before = now.screen
  expect(await call('app.open', args)).toMatchObject(refused)
  expect(now.screen).toBe(before)
})

test('while the person is writing only what stands beside it opens', async () => {
  const { call, now } = await connected()
  now.isWriting = true
  expect(await call('app.open', { id: 'map' })).toMatchObject({ refusal: 'agent.draftOpen' })
  expect(await call('app.open', { page: 'preferences' })).toMatchObject({ arrived: true })
})

test('with nothing open an agent is told how to go on', async () => {
  const { call } = await connected({ open: null })
  const said = await call('app.current')
  expect(said).toMatchObject({ home: { name: 'Acme' }, scopes: 3, agent: { client: 'Scribe' } })
  expect(said.hint).toContain('app.open with scope')
  expect(said).not.toHaveProperty('revision')
  expect(await call('app.open', { id: 'map' })).toEqual(
    refusal(BAD, '"scope" is needed when nothing is open'),
  )
})

test('the views of all scopes are listed, the open one as it is now', async () => {
  const { call, person } = await connected()
  person.dispatch({ type: 'diagram.delete', id: 'two' })
  const said = await call('views.list')
  expect(said).toMatchObject({ total: 4, scopesRead: 2, open: 'sales' })
  expect(said.some).toMatchObject([
    { scope: 'care', id: 'today', onTab: true },
    { id: 'chain', pointsAt: ['crm'] },
    { scope: 'sales', id: 'one', onTab: true, onScreen: true },
    { id: 'map', elements: 0 },
  ])
  expect(await call('views.list', { scope: 'care', kind: 'drawing' })).toMatchObject({ total: 1 })
})

test('until the tree has been listed, the views of the open scope are', async () => {
  const { call } = await connected({ session: { tree: { listing: () => NOT_LISTED } } })
  expect(await call('views.list')).toMatchObject({ total: 3, scopesRead: 1, open: 'sales' })
})
