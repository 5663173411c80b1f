import { expect, test } from 'vitest'

import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'
import { element, unit } from '#test/drivers/smallRecords.ts'

const BAD = 'agent.badArguments'
const SAID = 'Yes, away with all of it'

test('a scope is made with its board and the unit that serves it, and is there for the next call', async () => {
  const { call, stored } = await connectAgent()
  const made = await call('scope.create', {
    parent: 'care',
    name: ' Home care ',
    withBoard: true,
    servedBy: 'care-team',
  })
  expect(made).toMatchObject({
    path: 'care/home-care',
    name: 'Home care',
    revision: expect.any(String),
    servedBy: { unit: 'care-team', keptIn: 'care', scopeType: 'team' },
  })
  expect((await call('scopes.list')).scopes).toContainEqual(
    expect.objectContaining({ path: 'care/home-care', unitTypeId: 'team' }),
  )
  const [, served] = (await stored('care')).model.elements
  expect(served).toMatchObject({ scopes: ['care', 'care/home-care'] })
})

test('a unit kept in the open scope is linked there, and the new scope stands without', async () => {
  const { call } = await connectAgent()
  const made = await call('scope.create', { parent: '', name: 'Shop', servedBy: 'sales-team' })
  expect(made).toMatchObject({
    path: 'shop',
    servedBy: { refused: 'scope.isOpen', instead: expect.stringContaining('element.update in sales') },
  })
})

test('a topic is filed under the topics, with its links', async () => {
  const { call, stored } = await connectAgent()
  expect(await call('scope.create', { name: 'Cloud', topic: true, withBoard: true })).toMatchObject({
    path: 'topics/cloud',
    kind: 'topic',
  })
  const relevantTo = [{ path: 'sales', from: '2026-01-01', until: '2026-12-31' }]
  const links = [{ label: 'Guide', url: 'https://acme.example' }]
  const said = await call('scope.update', { path: 'topics/cloud', relevantTo, links, description: 'x' })
  expect(said.changed).toEqual(['description', 'links', 'relevantTo'])
  expect(await stored('topics/cloud')).toMatchObject({ relevantTo, links })
  // The next call writes the list anew, from what is read here.
  expect(await call('project.current', { scope: 'topics/cloud' })).toMatchObject({ links })
})

test.each([
  [{ name: ' ' }, refusal(BAD, 'a scope keeps a name: give another')],
  [{}, refusal(BAD, 'nothing to change: name a field')],
  [{ links: [{ label: 'x', url: 'javascript:alert(1)' }] }, { refusal: BAD }],
  [{ relevantTo: [{ path: 'sales', from: 'May' }] }, { refusal: BAD }],
  [{ relevantTo: [{ path: 'sales', from: '2026-02-01', until: '2026-01-01' }] }, { refusal: BAD }],
  [{ kind: 'domain', unitTypeId: 'team' }, { refusal: BAD }],
  [{ unitTypeId: 'gone' }, refusal('agent.unknownId', 'unit type gone')],
  [{ path: 'sales', name: 'x' }, refusal('scope.isOpen', 'sales')],
  [{ path: 'gone', name: 'x' }, refusal('agent.unknownScope', 'gone')],
])('a scope does not become %j', async (args, answer) => {
  const { call } = await connectAgent()
  expect(await call('scope.update', { path: 'care', ...args })).toMatchObject(answer)
})

test('a scope moves with what names it, but never the one a person works in', async () => {
  const scopes = {
    'care/home': { elements: [] },
    '': { elements: [unit('board', { scopes: ['care/home'] })] },
    sales: { elements: [element('desk', { ref: 'care' })] },
  }
  const { call, stored } = await connectAgent({ scopes })
  const move = (path: string, parent: string) => call('scope.move', { path, parent })
  expect(await move('care/home', '')).toMatchObject({ to: 'home', moved: true, carried: [''] })
  expect((await stored('')).model.elements).toMatchObject([{ scopes: ['home'] }])
  expect(await move('home', '')).toMatchObject({ moved: false })
  expect(await move('care', 'care')).toMatchObject({ refusal: 'shell.scopeIntoItself' })
  expect(await move('', 'care')).toEqual(refusal('scope.organisation'))
  expect(await move('sales', 'care')).toEqual(refusal('scope.isOpen', 'sales'))
  expect(await move('care', 'home')).toMatchObject({
    refusal: 'scope.isOpen',
    detail: expect.stringContaining('names care'),
  })
})

test('a scope that holds work goes only on the words of the person, who reads them again', async () => {
  const { call, notices, stored } = await connectAgent({ scopes: { 'care/home': { elements: [] } } })
  const remove = (path: string, more = {}) => call('scope.remove', { path, ...more })
  const below = await remove('care', { removeContents: true, personSaid: SAID })
  expect(below).toEqual(refusal('scope.scopesBelow', '{"below":["care/home"]}'))
  expect(await remove('care/home', { personSaid: SAID })).toMatchObject({ refusal: BAD })
  expect(await remove('care/home')).toMatchObject({ removed: ['care/home'], held: {} })
  expect(notices).toEqual([])

  expect(await remove('care')).toMatchObject({
    refusal: 'scope.notEmpty',
    detail: expect.stringContaining('"holds":{"elements":2}'),
  })
  expect(await remove('care', { removeContents: true, personSaid: 'ok' })).toMatchObject({ refusal: BAD })
  expect(await stored('care')).toBeDefined()
  const gone = await remove('care', { removeContents: true, personSaid: ` ${SAID}\n` })
  expect(gone).toMatchObject({ removed: ['care'], held: { elements: 2 }, personSaid: SAID })
  expect(notices).toEqual([expect.stringContaining(SAID)])
  expect(await remove('sales')).toEqual(refusal('scope.isOpen', 'sales'))
})
