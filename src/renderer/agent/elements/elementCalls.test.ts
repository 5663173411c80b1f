import { expect, test } from 'vitest'

import { addElement } from '#renderer/diagram/edits/elementEdits.ts'
import { idPolicy } from '#renderer/model/lists/ids.ts'
import { childrenInOrder } from '#renderer/model/sheets/functionTree.ts'
import { byId } from '#shared/order.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { connectAgent, refusal, TODAY } from '../../../../test/drivers/agentDriver.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'

const inside = {
  id: 'inside',
  kind: 'container',
  name: 'Shop',
  applicationElementId: 'shop',
  members: [{ id: 'shop' }],
  geometry: { nodes: [{ id: 'shop', x: 0, y: 0, width: 520, height: 360 }] },
}
const landscape = {
  id: 'landscape',
  kind: 'layer7',
  name: 'Landscape',
  members: [{ id: 'crm', zone: 'landscape' }],
  geometry: { nodes: [{ id: 'crm', x: 400, y: 300 }] },
}
const chart = { id: 'chart', kind: 'chart', name: 'Chart', members: [] }
const technology = { id: 'technology', kind: 'technology', name: 'Technology', members: [] }
const sheet = {
  id: 'sheet',
  kind: 'sheet',
  name: 'Sheet',
  members: [],
  areas: ['care', 'sell'],
  geometry: { nodes: [], cells: [{ id: 'tile', col: 1, row: 1 }] },
}

test('an application is added, and drawn, as a person adds it', async () => {
  const agent = await connectAgent()
  const model = agent.model()
  const diagram = model.diagrams[0]!
  const open = { model, diagram, ids: idPolicy(() => []) }
  const edit = addElement(open, { kind: 'application', name: 'Billing' }, DEFAULT_TRANSLATE)!
  const { id } = await agent.change('element.add', { name: 'Billing' })
  expect([{ type: 'element.create', element: agent.element(String(id)) }]).toEqual(edit.commands.slice(0, 1))
  const members = agent.model().diagrams[0]!
  expect(edit.commands[1]).toMatchObject({
    commands: [{ members: members.members.slice(1) }, { nodes: members.geometry!.nodes.slice(1) }],
  })
})

test.each([
  {
    what: 'a function is a record, whatever is on screen',
    args: { kind: 'function' },
    answer: { drawn: false, reason: 'a function is a record and is drawn nowhere' },
  },
  {
    what: 'a journey is told what to do with it',
    args: { kind: 'step' },
    answer: { drawn: false, hint: expect.stringContaining('journeyId') },
  },
  {
    what: 'a sheet draws no platform',
    args: { kind: 'platform', diagramId: 'sheet' },
    answer: { drawn: false, reason: 'a platform is not drawn on a sheet view' },
  },
  {
    what: 'a unit is on an organisation chart without being drawn there',
    args: { kind: 'actor', unitTypeId: 'team', diagramId: 'chart' },
    answer: { drawn: false, hint: expect.stringContaining('by itself') },
  },
  {
    what: 'a platform is on a technology landscape without being drawn there',
    args: { kind: 'platform', diagramId: 'technology' },
    answer: { drawn: false, hint: expect.stringContaining('by itself') },
  },
  {
    what: 'a platform stands in the band of management',
    args: { kind: 'platform' },
    answer: { diagramId: 'landscape', zone: 'management' },
  },
  {
    what: 'a new domain group is drawn around its first card',
    args: { domainGroup: ' Back office ', x: 500, y: 500 },
    answer: { x: 500, y: 500, domainGroup: 'back-office' },
  },
  {
    what: 'a component belongs to the application whose inside is drawn',
    args: { kind: 'component', diagramId: 'inside' },
    answer: { diagramId: 'inside' },
    element: { parentId: 'shop' },
  },
])('$what', async ({ args, answer, element: written = {} }) => {
  const diagrams = [landscape, inside, sheet, chart, technology]
  const agent = await connectAgent({ scopes: { sales: { diagrams } } })
  const said = await agent.change('element.add', { name: 'New', ...args })
  expect(said).toMatchObject(answer)
  expect(agent.element(String(said.id))).toMatchObject({ name: 'New', ...written })
})

test('the steps of a journey stand as they were added, also once a folder has kept them by their ids', async () => {
  const { call, model } = await connectAgent()
  const { id: parentId } = await call('element.add', { name: 'Claim', kind: 'step' })
  for (const name of ['Register', 'Accept', 'Pay'])
    await call('element.add', { name, kind: 'step', parentId })
  const kept = model().elements.toSorted((one, other) => byId(one.id, other.id))
  expect(childrenInOrder(kept, String(parentId)).map(({ name }) => name)).toEqual([
    'Register',
    'Accept',
    'Pay',
  ])
})

test.each([
  ['C.R.M.', { id: 'crm', name: 'crm' }],
  ['Desk', { id: 'desk', name: 'desk', scope: 'care' }],
])('whoever adds %j is told of the one that is there already', async (name, held) => {
  const agent = await connectAgent()
  expect(await agent.change('element.add', { name })).toMatchObject({ sameName: [held] })
})

test.each([
  ['Care-team', 'partyId is care-team'],
  ['Ann', 'the unit sales-team no longer owns it'],
])('an owner given as the text %j is told what became of the unit', async (owner, hint) => {
  const agent = await connectAgent()
  const said = await agent.change('element.update', { id: 'crm', owner })
  expect(said.hint).toContain(hint)
})

test('only the fields that are given change, and null clears one', async () => {
  const held = element('crm', {
    vendor: 'Acme',
    category: 'Sales',
    lifecycleDates: { live: '2020-01-01', retired: '2030-01-01' },
    aspects: { security: { status: 'none', note: 'open' }, privacy: { status: 'managed' } },
  })
  const columns = { ...landscape, members: [], aspectConfig: [{ key: '__proto__', label: 'Fit' }] }
  const defaultAspectConfig = [{ key: 'risk', label: 'Risk' }]
  const sales = { elements: [held], diagrams: [columns], defaultAspectConfig }
  const agent = await connectAgent({ scopes: { sales } })
  const aspects = JSON.parse(
    '{ "security": "partial", "privacy": null, "__proto__": "atRisk", "risk": "managed" }',
  )
  const said = await agent.change('element.update', { id: 'crm', vendor: null, retiredOn: null, aspects })
  expect(said.changed).toEqual(['vendor', 'lifecycleDates', 'aspects'])
  const { aspects: written, ...rest } = agent.element('crm')!
  expect(rest).toEqual(element('crm', { category: 'Sales', lifecycleDates: { live: '2020-01-01' } }))
  expect(Object.entries(written!)).toEqual([
    ['security', { status: 'partial', note: 'open' }],
    ['__proto__', { status: 'atRisk' }],
    ['risk', { status: 'managed' }],
  ])
})

test.each([
  [{ name: ' ' }, refusal('agent.badArguments', '"name" must not be blank')],
  [
    { aspects: { Security: 'managed' } },
    refusal('agent.badArguments', expect.stringMatching(/no Security; .+ security, /)),
  ],
  [{ shared: false }, refusal('agent.badArguments', 'only a platformService is shared')],
  [{ liveOn: '1 May' }, refusal('agent.badArguments', 'liveOn must be yyyy-mm-dd')],
  [{ successorId: 'crm' }, refusal('agent.badArguments', 'an element cannot succeed itself')],
  [{ accentColor: 'red' }, refusal('agent.badArguments', '"accentColor" must be a hex colour like #2e86c1')],
  [{ owner: { person: 'nobody' } }, refusal('agent.unknownId', 'owner: person nobody')],
  [{ partyId: 'shop' }, refusal('agent.badArguments', '"partyId" must name an actor')],
  [{ parentId: 'part' }, refusal('agent.badArguments', '"parentId" part would make a loop')],
  [{ unitTypeId: 'team' }, refusal('agent.badArguments', expect.stringContaining('only an actor'))],
  [{ id: 'desk', vendor: 'x' }, refusal('check.ownedElsewhere', 'care')],
  [{ id: 'care-team', name: 'x' }, refusal('agent.scopeNotOpen', expect.stringContaining('kept in care'))],
])('%j is refused, and nothing changes', async (args, answer) => {
  const copy = element('desk', { ref: 'care' })
  const elements = [element('crm'), element('shop'), element('part', { parentId: 'crm' }), copy]
  const agent = await connectAgent({ scopes: { sales: { elements } }, people: [{ name: 'Ann' }] })
  expect(await agent.call('element.update', { id: 'crm', ...args })).toEqual(answer)
  expect(agent.session.history()).toEqual([])
})

test('days that run backwards are refused of a new element too', async () => {
  const agent = await connectAgent()
  const days = { liveOn: '2030-01-01', retiredOn: '2020-01-01' }
  for (const call of [
    agent.call('element.add', { name: 'Billing', ...days }),
    agent.call('element.update', { id: 'crm', ...days }),
  ]) {
    expect(await call).toMatchObject({ refusal: 'command.datesOutOfOrder' })
  }
})

test('a function that moves takes its tile off the sheets', async () => {
  const elements = ['sell', 'care', 'tile'].map((id) => element(id, { kind: 'function' }))
  const agent = await connectAgent({ scopes: { sales: { elements, diagrams: [sheet] } } })
  await agent.change('element.update', { id: 'tile', parentId: 'sell' })
  expect(agent.model().diagrams[0]?.geometry).not.toHaveProperty('cells')
})

test('a unit moves anywhere in the organisation, but not into itself, nor past a plan that moved it', async () => {
  const elements = [
    unit('sales-team', { order: 3 }),
    unit('squad', { parentId: 'sales-team' }),
    unit('planned'),
  ]
  const move = { unitId: 'planned', parentId: 'squad', on: TODAY }
  const plan = { id: 'p', number: 7, title: 'x', status: 'agreed', elements: [], moves: [move] }
  const agent = await connectAgent({ scopes: { sales: { elements, transitions: [plan] } } })
  const moveTo = (id: string, parentId: string) => ({ id, parentId })

  const said = await agent.change('element.update', moveTo('sales-team', 'care-team'))
  expect(said).toMatchObject({ changed: ['parentId', 'order'], misplaced: true })
  expect(agent.element('sales-team')).toEqual(unit('sales-team', { parentId: 'care-team' }))
  const beside = { name: 'Beside', kind: 'actor', unitTypeId: 'team', parentId: 'squad' }
  expect(await agent.change('element.add', beside)).toMatchObject({ misplaced: true })

  expect(await agent.call('element.update', moveTo('sales-team', 'squad'))).toEqual(
    refusal(
      'agent.badArguments',
      `"parentId" squad sits inside sales-team on ${TODAY}: the move would make a loop`,
    ),
  )
  // Its own record still says that it stands at the top.
  for (const parentId of ['board', '']) {
    expect(await agent.call('element.update', moveTo('planned', parentId))).toEqual(
      refusal('agent.badArguments', expect.stringContaining(`where TR-0007 moved it on ${TODAY}`)),
    )
  }
})

test('an application goes with its lines and cards, but not before its components', async () => {
  const elements = [element('crm'), element('shop'), element('part', { kind: 'component', parentId: 'crm' })]
  const agent = await connectAgent({ scopes: { sales: { elements } } })
  expect(await agent.call('element.remove', { id: 'crm' })).toEqual(
    refusal('agent.badArguments', 'crm holds components, which are removed or moved first: part (part)'),
  )
  await agent.change('element.remove', { id: 'part' })
  expect(await agent.change('element.remove', { id: 'crm' })).toMatchObject({ id: 'crm', removed: true })
  expect(agent.model()).toMatchObject({
    elements: [{ id: 'shop' }],
    relations: [],
    diagrams: [{ members: [] }],
  })
  expect(await agent.call('element.remove', { id: 'shop', units: 'up' })).toMatchObject({
    refusal: 'agent.badArguments',
  })
})

test('a unit goes with all that names it, in every scope, and the person says where the units inside go', async () => {
  const elements = [unit('sales-team', { parentId: 'board' }), unit('squad', { parentId: 'sales-team' })]
  const assignments = [{ id: 'as', unitId: 'sales-team', roleId: 'lead', person: { person: 'p0' } }]
  const plan = { id: 'p', number: 7, title: 'x', status: 'agreed', elements: [] } as const
  const moves = [{ unitId: 'care-team', parentId: 'sales-team', on: '2999-01-01' }]
  const scopes = {
    care: { elements: [element('desk', { partyId: 'sales-team' }), unit('care-team')] },
    sales: {
      elements,
      assignments,
      relations: [line('flow', 'squad', 'sales-team')],
      transitions: [{ ...plan, moves }],
    },
    '': { unitTypes: [{ id: 'team', name: 'Team', top: true, within: ['team'], slots: [] }], elements: [] },
  }
  const agent = await connectAgent({ scopes, people: [{ name: 'Ann' }] })
  expect(await agent.call('element.remove', { id: 'sales-team', units: 'into:shop' })).toMatchObject({
    refusal: 'agent.badArguments',
    detail: expect.not.stringContaining('misplaced'),
  })
  expect(await agent.call('element.remove', { id: 'sales-team' })).toMatchObject({
    assignmentsRemoved: [{ id: 'as', person: 'p0' }],
    unitsMoved: [{ id: 'squad', parentId: null }],
    teamCleared: [{ id: 'desk', scope: 'care' }],
    namedByPlans: ['TR-0007'],
    alsoChanged: ['care'],
  })
  expect(agent.model().elements).toEqual([unit('squad')])
  expect((await agent.stored('care')).model.elements[0]).toEqual(element('desk'))
})

test('where the units inside may not move up, the person is asked', async () => {
  const elements = [unit('sales-team', { parentId: 'board' }), unit('squad', { parentId: 'sales-team' })]
  const types = [
    { id: 'domain', name: 'Domain', top: true, within: [], slots: [] },
    { id: 'team', name: 'Team', within: ['team'], slots: [] },
  ]
  const root = { elements: [unit('board', { unitTypeId: 'domain' })], unitTypes: types }
  const agent = await connectAgent({ scopes: { '': root, sales: { elements } } })
  const asked = await agent.call('element.remove', { id: 'sales-team' })
  expect(asked.refusal).toBe('agent.unitsInside')
  expect(JSON.parse(String(asked.detail))).toMatchObject({
    inside: [{ id: 'squad' }],
    choices: [{ units: 'into:care-team' }, { units: 'up' }, { units: 'delete' }],
  })
  expect(await agent.change('element.remove', { id: 'sales-team', units: 'up' })).toMatchObject({
    unitsMoved: [{ id: 'squad', parentId: 'board', misplaced: true }],
  })
  const { steps } = await agent.call('activity.list')
  expect(steps).toMatchObject([{ name: 'sales-team' }])
})

test('a function of a scope above is taken up on the sheet that is named, where there are several', async () => {
  const sheets = ['one', 'two'].map((id) => ({ ...sheet, id, name: id }))
  const agent = await connectAgent({ scopes: { sales: { diagrams: sheets } } })
  const asked = { id: 'selling' }
  expect(await agent.call('function.claim', asked)).toEqual(
    refusal('agent.badArguments', 'this scope has 2 sheets: pass diagramId, one of one (one), two (two)'),
  )
  expect(await agent.change('function.claim', { ...asked, diagramId: 'two' })).toMatchObject({
    claimedFrom: '',
    drawnOn: 'two',
  })
  expect(agent.element('selling')).toMatchObject({ kind: 'function', ref: '' })
  expect(agent.model().diagrams.map(({ areas }) => areas?.includes('selling'))).toEqual([false, true])
  expect(await agent.call('function.claim', asked)).toMatchObject({ already: true })

  expect(await agent.call('function.claim', { id: 'desk' })).toEqual(
    refusal('claim.notAFunction', 'desk is a application'),
  )
  expect(await agent.call('function.claim', { id: 'gone' })).toMatchObject({ refusal: 'agent.unknownId' })
})
