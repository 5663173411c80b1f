import { expect, test } from 'vitest'

import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import type { ToolName } from '#shared/agentTools/toolNames.ts'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'

test('the tree tells who serves each scope, and whether anything is open', async () => {
  const agent = await connectAgent({ scopes: { sales: { unitTypeId: 'domain' }, care: {} }, open: null })
  expect(await agent.call('scopes.list')).toMatchObject({
    open: null,
    hint: expect.stringContaining('app.open'),
    total: 3,
    scopes: [
      { path: '', name: 'Acme', open: false },
      { path: 'care', servedBy: [{ id: 'care-team', unitType: 'Team' }], typeLink: 'unsaid' },
      { path: 'sales', unitType: 'Domain', typeLink: 'disagrees', views: 1 },
    ],
  })
  const { call } = await connectAgent()
  await call('diagram.create', { kind: 'map', name: 'Map' })
  const { open, scopes } = await call('scopes.list')
  expect([open, scopes]).toMatchObject(['sales', [{}, {}, { open: true, views: 2 }]])
  expect((scopes as object[])[0]).not.toHaveProperty('servedBy')
})

test('the registers have what was added just now, and are paged to their end', async () => {
  const agent = await connectAgent({
    scopes: {
      '': { elements: [element('mail', { kind: 'platformService' }), element('erp')] },
      care: {
        elements: [element('host', { kind: 'platform' }), element('desk')],
        relations: [line('realises', 'host', 'mail'), line('hostedOn', 'desk', 'host')],
      },
    },
  })
  const { id } = await agent.call('element.add', { name: 'Added' })
  const first = await agent.call('register.list', { limit: 3 })
  expect(first).toMatchObject({ total: 5, shown: 3, some: [{ id }, { id: 'crm' }, { id: 'desk' }] })
  expect(await agent.call('register.list', { limit: 3, cursor: first.next })).toMatchObject({
    shown: 2,
    some: [{ id: 'erp', master: '', masterIsOrganisation: true }, { id: 'shop' }],
  })
  expect(await agent.call('register.list', { query: 'CARE' })).toMatchObject({ some: [{ id: 'desk' }] })

  const { some } = await agent.call('technology.list')
  expect(some).toMatchObject([
    { id: 'host', platformArchetype: 'service', realises: [{ id: 'mail' }], hosts: 1 },
    { id: 'mail', shared: false, realisedBy: [{ id: 'host' }] },
  ])
  expect((some as object[])[0]).not.toHaveProperty('maintainers')
})

test('the checks are those that a person finds, without notes, and with what was accepted apart', async () => {
  const overdue = { id: 'plan', number: 1, title: 'Late', status: 'running', to: '2026-01-01' }
  const agent = await connectAgent({
    scopes: {
      care: {
        elements: [
          element('desk', { outside: true }),
          element('old', { outside: true }),
          element('press', { lifecycleDates: { retired: '2026-06-30' } }),
        ],
        relations: [line('flow', 'desk', 'press', { validUntil: '2027-01-01' })],
        transitions: [{ ...overdue, elements: [], decisions: [], milestones: [], body: '' }],
        checkMarks: [{ check: 'check.unattributed', key: 'old', on: '2026-02-01', reason: 'Nobody has it' }],
        principles: [
          { id: 'pr', number: 1, title: 'Buy', statement: '', status: 'accepted', aspects: [], groups: [] },
        ],
      },
    },
    open: null,
  })
  expect(await agent.call('checks.list', { scope: 'care' })).toMatchObject({
    some: expect.arrayContaining([
      expect.objectContaining({ key: 'check.unattributed', id: 'desk', weight: 'review' }),
      expect.objectContaining({ key: 'check.planOverdue', id: 'plan', category: 'plans' }),
      expect.objectContaining({ key: 'check.lineOutlivesEnd', id: 'desk', connectionId: 'desk-press' }),
    ]),
    marked: { total: 1, some: [{ id: 'old', mark: { on: '2026-02-01', reason: 'Nobody has it' } }] },
  })
  const keysOf = async (args: object) =>
    ((await agent.call('checks.list', args)).some as { key: string }[]).map(({ key }) => key)
  expect(await keysOf({})).not.toContain('check.principleUnused')
  expect(await keysOf({ notes: true })).toContain('check.principleUnused')
  expect(await keysOf({ key: 'check.principleUnused' })).toEqual(['check.principleUnused'])
  expect(await agent.call('checks.list', { key: 'check.planOverdue', on: '2025-12-01' })).toMatchObject({
    day: '2025-12-01',
    total: 0,
  })
})

test.each<{ tool: ToolName; args: object; answer: object }>([
  { tool: 'checks.list', args: { scope: 'car' }, answer: refusal('agent.unknownScope', 'car') },
  { tool: 'checks.list', args: { key: 'roleVacant' }, answer: { refusal: 'agent.unknownId' } },
  { tool: 'principles.list', args: { scope: 'car' }, answer: refusal('agent.unknownScope', 'car') },
  { tool: 'technology.list', args: { kind: 'service' }, answer: { refusal: 'agent.badArguments' } },
  { tool: 'views.list', args: { kind: 'board' }, answer: { refusal: 'agent.badArguments' } },
])('$tool says that $args is misspelt, and not that there is nothing', async ({ tool, args, answer }) => {
  expect(await (await connectAgent({ open: null })).call(tool, args)).toMatchObject(answer)
})

test('a scope that does not read is named, so that a check it stands in the way of is not taken for done', async () => {
  const agent = await connectAgent({ open: null })
  const vacant = () => agent.call('checks.list', { key: 'check.roleVacant' })
  expect((await vacant()).total).toBe(2)
  const { index } = agent.shell.tree
  agent.shell.tree.index = () => indexWithUnread(index(), ['broken'])
  expect(await vacant()).toMatchObject({ total: 0, unread: ['broken'] })
})

test('what a document may refer to comes with the markdown that refers to it', async () => {
  const principles = [
    { id: 'pr', number: 1, title: 'Buy', statement: '', status: 'accepted', aspects: [], groups: [] },
  ]
  const agent = await connectAgent({ scopes: { '': { principles } } })
  expect(await agent.call('references.list', { query: 'buy' })).toMatchObject({
    scope: 'sales',
    references: [{ kind: 'principle', label: 'PR-0001 Buy', detail: 'Acme', block: true }],
  })
  expect((await agent.call('references.list', { scope: 'care' })).references).toContainEqual({
    kind: 'element',
    label: 'desk',
    detail: 'Application',
    markdown: '[[desk]]',
    block: false,
  })
  expect(await agent.call('references.list', { scope: 'gone' })).toEqual(
    refusal('agent.unknownScope', 'gone'),
  )
})

const principle = (id: string, number: number, more: object = {}) => ({
  id,
  number,
  title: `Buy ${id}`,
  statement: 'Packages before custom software',
  status: 'accepted',
  regime: 'flexible',
  aspects: [{ id: 'a', number: 1, text: 'Standard packages first', nature: 'design' }],
  lastAspect: 1,
  groups: [],
  ...more,
})

test('principles hold below the scope that keeps them, also when they are not stored yet', async () => {
  const agent = await connectAgent({
    open: '',
    scopes: { care: { principles: [principle('own', 1), principle('merged', 2, { mergedInto: 'own' })] } },
  })
  agent.person.dispatch({ type: 'principle.add', principle: principle('new', 1) })
  expect(await agent.call('principles.list', { scope: 'care' })).toMatchObject({
    principles: [
      { id: 'own', via: 'here', scope: 'care' },
      { id: 'new', via: 'above', scope: '' },
    ],
  })
  expect(await agent.call('principles.list', { scope: 'care', own: true })).toMatchObject({
    scopes: [{ scope: 'care', principles: [{ id: 'own' }] }],
  })
  expect(await agent.call('principle.read', { id: 'merged' })).toMatchObject({ mergedInto: 'own' })
  expect(await agent.call('principle.read', { id: 'gone' })).toEqual(
    refusal('agent.unknownId', 'principle gone'),
  )
})

test('a topic brings its principles to the scopes that it is relevant to', async () => {
  const relevantTo = [
    { path: 'sales', from: '2026-01-01' },
    { path: 'care', until: '2025-12-31' },
  ]
  const privacy = { name: 'Privacy', kind: 'topic', relevantTo, principles: [principle('least', 1)] }
  const agent = await connectAgent({ scopes: { 'topics/privacy': privacy } })
  expect(await agent.call('topics.list', { scope: 'sales' })).toMatchObject({
    topics: [{ path: 'topics/privacy', name: 'Privacy', links: relevantTo, relevantTo: ['sales'] }],
  })
  expect(await agent.call('topics.list', { scope: 'care' })).toMatchObject({ total: 0 })
  expect(await agent.call('principles.list', { scope: 'sales' })).toMatchObject({
    principles: [{ id: 'least', via: 'topic', scope: 'topics/privacy' }],
  })
})

test('principles are suggested that a text touches, but for those that the record cites', async () => {
  const citation = { id: 'c', about: { kind: 'element', id: 'crm' }, stance: 'supports', on: '2026-01-01' }
  const agent = await connectAgent({
    scopes: {
      '': { principles: [principle('first', 1), principle('second', 2)] },
      sales: { citations: [{ ...citation, principle: { scope: '', id: 'first' } }] },
    },
  })
  const asked = { text: 'Custom software or a standard package?' }
  expect(await agent.call('principles.suggest', asked)).toMatchObject({
    scope: 'sales',
    suggestions: [{ id: 'first', aspect: 1, why: 'words' }, { id: 'second' }],
  })
  const about = { kind: 'element', id: 'crm' }
  expect(await agent.call('principles.suggest', { ...asked, about })).toMatchObject({
    suggestions: [{ id: 'second' }],
  })
  expect(await agent.call('principle.read', { id: 'first' })).toMatchObject({
    use: { cited: 1 },
    citations: [{ id: 'c', scope: 'sales' }],
  })
  const nothingOpen = await connectAgent({ open: null })
  expect(await nothingOpen.call('principles.suggest', asked)).toMatchObject({
    refusal: 'agent.badArguments',
  })
})

const block = element('pay', {
  kind: 'buildingBlock',
  capabilities: [
    { id: 'cards', text: 'Takes cards', must: true },
    { id: 'refunds', text: 'Refunds' },
  ],
  contexts: [{ id: 'web', name: 'Web shop', needs: { cards: 4, refunds: 2 } }],
  sbbs: [
    { id: 'cheap', name: 'Cheap', sort: 'product', status: 'candidate' },
    { id: 'good', name: 'Good', sort: 'product', status: 'candidate' },
  ],
})
const evaluation = {
  id: 'ev',
  block: { scope: 'care', id: 'pay' },
  contexts: ['web'],
  options: ['cheap', 'gone', 'good'],
  coverage: {
    cheap: { cards: { level: 3 }, refunds: { level: 4, how: 'By hand' } },
    good: { cards: { level: 4 } },
  },
}

test('an evaluation is read as a grid, in which an option that fails a must comes last', async () => {
  const agent = await connectAgent({
    scopes: { care: { elements: [block] }, sales: { evaluations: [evaluation] } },
  })
  expect(await agent.call('evaluation.read', { block: 'pay' })).toMatchObject({
    scope: 'sales',
    block: { scope: 'care', name: 'pay' },
    needs: [{ must: true, need: 4, drivenBy: ['Web shop'] }, { need: 2 }],
    options: [
      { solution: 'cheap', rank: 2, fit: 83, failsMust: ['cards'] },
      { solution: 'gone', notInCatalogue: true },
      { solution: 'good', rank: 1, fit: 67, covered: 4, needed: 6 },
    ],
    ranking: ['good', 'cheap'],
  })
  expect(await agent.call('blocks.list', { scope: 'sales' })).toMatchObject({
    blocks: [
      { id: 'pay', scope: 'care', evaluations: [{ scope: 'sales', options: [{ name: 'Good' }, {}] }] },
    ],
  })
  expect(await agent.call('evaluation.read', { block: 'pay', scope: 'care' })).toEqual(
    refusal('agent.unknownId', expect.stringContaining("care's evaluation of building block pay")),
  )
  expect(await agent.call('blocks.list', { id: 'gone' })).toEqual(
    refusal('agent.unknownId', 'building block gone'),
  )
})

test('who reports to whom is told with the exceptions and the contradictions', async () => {
  const lead = { id: 'lead', name: 'Lead', duties: [], reportsTo: [{ role: 'head', kind: 'solid' }] }
  const assignment = (id: string, unitId: string, roleId: string, person: string) => ({
    id,
    unitId,
    roleId,
    person: { person },
  })
  const agent = await connectAgent({
    scopes: {
      '': {
        elements: [unit('board', { unitTypeId: 'domain' })],
        unitTypes: [
          { id: 'domain', name: 'Domain', top: true, within: [], slots: [{ role: 'head', min: 1 }] },
          { id: 'team', name: 'Team', within: ['domain'], slots: [{ role: 'lead', min: 1 }] },
        ],
        roles: [lead, { id: 'head', name: 'Head', duties: [] }],
        assignments: [
          assignment('as', 'sales-team', 'lead', 'old'),
          assignment('odd', 'care-team', 'head', 'p0'),
        ],
      },
    },
    people: [{ name: 'Ann' }, { id: 'old', mergedInto: 'p0' }],
  })
  const toBoard = { state: 'lands', said: 'role', override: false, to: { unit: 'board', role: 'Head' } }
  expect(await agent.call('reportingLines.list', { on: 'soon' })).toMatchObject({
    day: '2026-05-04',
    total: 2,
    exceptions: [{ unitId: 'care-team', roleId: 'head', person: 'Ann', exception: true }],
    findings: [{ check: 'check.reportingVacant' }, { check: 'check.reportingVacant' }],
  })
  expect(await agent.call('reportingLines.list', { personId: 'p0' })).toMatchObject({
    lines: [{ scope: 'sales', unitId: 'sales-team', ...toBoard }],
  })
  const landing = await agent.call('reportingLines.list', { toUnitId: 'board' })
  expect(landing.lines).toHaveLength(2)
  expect(landing).not.toHaveProperty('exceptions')
})
