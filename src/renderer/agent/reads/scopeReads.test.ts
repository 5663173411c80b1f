import { expect, test } from 'vitest'

import type { Decision } from '#renderer/model/kinds/decision.ts'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'

const decision = (id: string, number: number, more: object = {}) =>
  ({
    id,
    number,
    title: id,
    status: 'accepted',
    date: '2026-01-01',
    body: '',
    signers: [],
    ...more,
  }) as Decision

const landscape = {
  id: 'landscape',
  kind: 'layer7',
  name: 'Landscape',
  groups: [{ id: 'back', name: 'Back office' }],
  members: [{ id: 'shop', group: 'back' }, { id: 'gone' }, { id: 'crm' }],
  geometry: { nodes: [{ id: 'shop', x: 40, y: 30 }] },
}

const plan = {
  id: 'move',
  number: 3,
  title: 'Leave the shop',
  status: 'agreed',
  elements: [
    { elementId: 'shop', role: 'retires' },
    { elementId: 'store', role: 'introduces' },
  ],
  decisions: [],
  milestones: [],
  body: '```business-case\ncurrency: EUR\n\n| | 2026 | 2027 |\n|---|---|---|\n| Licences | -100 | 150 |\n```',
}

const sales = {
  elements: [
    element('shop', { name: 'Web café', vendor: 'Acme', partyId: 'sales-team', description: ' \n ' }),
    element('crm', { description: 'Who buys.' }),
    element('store'),
    element('web', { kind: 'component', parentId: 'shop' }),
    element('desk', { ref: 'care' }),
    element('selling', { kind: 'function' }),
    unit('sales-team'),
  ],
  relations: [
    line('flow', 'shop', 'crm', { validUntil: '2026-06-30' }),
    line('flow', 'store', 'crm', { validFrom: '2026-07-01' }),
    line('flow', 'web', 'crm', { refines: 'shop-crm', protocol: 'REST' }),
    line('uses', 'web', 'desk'),
  ],
  diagrams: [landscape],
  decisions: [decision('own', 1), decision('about-shop', 2, { subjectId: 'shop' })],
  transitions: [plan],
  observations: [{ id: 'ob', number: 1, title: 'Slow', about: ['shop'], history: [] }],
}

const open = (more: object = {}) =>
  connectAgent({
    scopes: { sales: { ...sales, ...more } },
    session: { ancestorDecisions: () => [decision('above', 9)] },
  })

test.each([
  ['elements.list', { query: 'ACME cafe' }, { elements: [{ id: 'shop' }] }],
  ['elements.list', { diagramId: 'landscape' }, { total: 2, elements: [{ id: 'shop' }, { id: 'crm' }] }],
  ['elements.list', { parentId: 'shop', kind: 'component' }, { elements: [{ id: 'web' }] }],
  ['connections.list', { diagramId: 'landscape' }, { total: 1, connections: [{ id: 'shop-crm' }] }],
  ['decisions.list', { subjectId: 'shop' }, { decisions: [{ id: 'about-shop', scope: 'application' }] }],
  ['plans.list', { elementId: 'crm' }, { total: 0, plans: [] }],
] as const)('%s %j answers what was asked for', async (tool, args, answer) => {
  expect(await (await open()).call(tool, args)).toMatchObject(answer)
})

test.each([
  ['elements.list', { parentId: 'nobody' }, 'agent.unknownId', 'element nobody'],
  ['connections.list', { diagramId: 'nowhere' }, 'agent.unknownId', 'diagram nowhere'],
  ['element.describe', { id: null }, 'agent.unknownId', 'element null'],
  [
    'element.describe',
    { id: 'care-team' },
    'agent.unknownId',
    'element care-team is kept in care, and is read and changed there',
  ],
  ['plan.read', { id: 'TR-0009' }, 'agent.unknownId', 'plan TR-0009'],
  ['decision.read', { id: 'ADR-0077' }, 'agent.unknownId', 'decision ADR-0077'],
  ['platform.report', { platformId: 'shop' }, 'agent.badArguments', 'shop is a application, not a platform'],
] as const)('%s %j is refused', async (tool, args, key, detail) => {
  expect(await (await open()).call(tool, args)).toEqual(refusal(key, detail))
})

test('an element is described with all that speaks of it', async () => {
  const agent = await open()
  expect(await agent.call('element.describe', { id: 'shop' })).toMatchObject({
    standIn: false,
    identity: { master: 'sales', declarations: [], drawnIn: [] },
    uses: [{ id: 'desk', where: 'care', through: 'web' }],
    connections: [
      { id: 'shop-crm', target: 'crm', refinements: [{ id: 'web-crm', source: 'web', protocol: 'REST' }] },
    ],
    drawnOn: [{ diagramId: 'landscape', x: 40, y: 30, domainGroup: 'Back office' }],
    decisions: [{ id: 'about-shop', label: 'ADR-0002' }],
    observations: [{ id: 'ob', label: 'OB-0001', tone: 'neutral' }],
  })
  expect(await agent.call('element.describe', { id: 'selling' })).toMatchObject({
    domains: [],
    claimedBy: [],
  })
  const { elements } = await agent.call('elements.list')
  expect(elements).toMatchObject([
    { hasDescription: false, ownerUnit: { id: 'sales-team' } },
    { hasDescription: true },
    ...Array.from({ length: 5 }, () => ({})),
  ])
})

test('a copy is told as the scope that defines the element has it', async () => {
  const agent = await connectAgent({
    scopes: { sales, care: { elements: [element('desk', { lifecycle: 'retiring' }), unit('care-team')] } },
  })
  expect(await agent.call('element.describe', { id: 'desk' })).toMatchObject({ lifecycle: 'retiring' })
  const { elements } = await agent.call('elements.list', { query: 'desk' })
  expect(elements).toMatchObject([{ lifecycle: 'retiring' }])
})

test('an element no longer uses what its lines say of earlier days', async () => {
  const agent = await open({ relations: [line('uses', 'web', 'desk', { validUntil: '2026-05-03' })] })
  expect(await agent.call('element.describe', { id: 'shop' })).toMatchObject({ uses: [] })
})

test('a plan tells which interfaces it moves, and what its business case comes to', async () => {
  const agent = await open()
  const said = await agent.call('plan.read', { id: 'TR-0003' })
  expect(said).toMatchObject({
    interfaces: [{ connectionId: 'shop-crm', counterpart: 'crm', to: 'store', on: '2026-07-01' }],
    businessCase: { state: 'computed', net: [-100, 150], note: 'No discount rate, so no net present value.' },
  })
  expect(said.businessCase).not.toHaveProperty('npv')
  const { connections } = await agent.call('connections.list', { elementId: 'store' })
  expect(connections).toMatchObject([{ id: 'store-crm', planId: 'move', plan: 'TR-0003' }])
})

test('a line that somebody ended by hand is dated by no plan', async () => {
  const ended = line('flow', 'shop', 'desk', { validUntil: '2026-06-30' })
  const { connections } = await (await open({ relations: [ended] })).call('connections.list')
  expect(connections).toEqual([expect.not.objectContaining({ planId: expect.anything() })])
})

test('a decision of a scope above is read like one of the scope', async () => {
  const agent = await open()
  expect(await agent.call('decision.read', { id: 'ADR-0009' })).toMatchObject({
    label: 'ADR-0009',
    scope: 'group',
  })
  expect((await agent.call('decisions.list')).decisions).toMatchObject([
    { id: 'above', scope: 'group' },
    { id: 'own', scope: 'landscape' },
    { id: 'about-shop', scope: 'application' },
  ])
})

test('the dates of a landscape are checked as on its roadmap', async () => {
  const elements = [element('shop', { lifecycleDates: { retired: '2026-06-01' } }), element('crm')]
  const agent = await open({ elements, transitions: [] })
  expect(await agent.call('roadmap.check')).toMatchObject({
    findings: expect.arrayContaining([
      expect.objectContaining({ key: 'check.successorMissing', id: 'shop' }),
    ]),
    note: expect.any(String),
  })
})
