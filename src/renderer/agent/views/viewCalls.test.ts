import { expect, test } from 'vitest'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { element, line } from '../../../../test/drivers/smallRecords.ts'

const columns = [{ key: 'privacy', label: 'Privacy' }]
const view = (kind: string, more: object = {}) => ({ id: kind, kind, name: kind, members: [], ...more })
const sales = {
  defaultAspectConfig: columns,
  elements: [
    element('crm'),
    element('shop'),
    element('web', { kind: 'component', parentId: 'shop' }),
    element('cloud', { kind: 'platform' }),
    element('ada', { kind: 'actor' }),
    element('sell', { kind: 'function' }),
    element('quote', { kind: 'function', parentId: 'sell' }),
    element('buying', { kind: 'step' }),
  ],
  relations: [line('flow', 'crm', 'web')],
  diagrams: [
    view('layer7'),
    view('sheet', { poster: { tile: 's', foot: 'Draft', items: [{ id: 'n', kind: 'note', text: 'x' }] } }),
    view('map'),
    view('drawing'),
    view('chart'),
  ],
}
const connect = () => connectAgent({ scopes: { sales } })

test.each([
  { kind: 'layer7', made: { aspectConfig: columns } },
  { kind: 'sheet', made: { journeyId: 'buying', areas: ['sell'], paper: 'wide' } },
  { kind: 'map', made: {} },
  { kind: 'technology', made: {} },
  { kind: 'chart', made: {} },
  { kind: 'conway', made: {} },
  { kind: 'drawing', asked: { elementId: 'crm', level: 'context' }, made: { c4Level: 'context' } },
])('a new $kind begins as a person’s does', async ({ kind, asked, made }) => {
  const agent = await connect()
  const { id } = await agent.change('diagram.create', { kind, name: ' New ', ...asked })
  expect(agent.model().diagrams.at(-1)).toMatchObject({ id, kind, name: 'New', members: [], ...made })
})

test('an application has one view of its inside, which comes up again when it is asked for again', async () => {
  const agent = await connect()
  const asked = { kind: 'container', applicationId: 'shop' }
  const { id } = await agent.change('diagram.create', asked)
  expect(agent.model().diagrams.at(-1)).toMatchObject({
    name: 'Inside shop',
    members: [{ id: 'shop' }, { id: 'web' }, { id: 'crm' }],
    geometry: { needsLayout: true },
  })
  const other = await agent.call('diagram.create', { kind: 'map', name: 'Map' })
  expect(agent.activeDiagramId()).toBe(other.id)
  const steps = agent.session.history().length
  expect(await agent.call('diagram.create', asked)).toMatchObject({ id, existed: true })
  expect([agent.activeDiagramId(), agent.session.history().length]).toEqual([id, steps])
})

const XML =
  '<mxGraphModel><root><UserObject id="a" link="element:crm"><mxCell vertex="1"/></UserObject></root></mxGraphModel>'

test.each([
  ['sheet', { paper: 'fit', columns: 3, showActors: false }, { paper: 'fit', columns: 3, showActors: false }],
  ['sheet', { areaSpans: { sell: 3, quote: 1 } }, { areaSpans: { sell: 3 } }],
  [
    'sheet',
    { labels: ['sell', 'quote', 'sell'], lanes: ['ada'] },
    { labels: ['sell', 'quote'], lanes: ['ada'] },
  ],
  ['sheet', { poster: null }, { poster: { items: [{ id: 'n', kind: 'note', text: 'x' }] } }],
  ['sheet', { poster: { tile: null, bandRows: 2 } }, { poster: { foot: 'Draft', bandRows: 2 } }],
  ['layer7', { colourBy: 'one:cloud', asOf: '2030-01-01' }, { colourBy: 'one:cloud', asOf: '2030-01-01' }],
  ['map', { areas: ['sell'] }, { areas: ['sell'] }],
  ['drawing', { xml: XML }, { drawing: { xml: XML, links: [{ shapeId: 'a', elementId: 'crm' }] } }],
])('a %s takes %j', async (id, asked, written) => {
  const agent = await connect()
  expect(await agent.change('diagram.update', { id, ...asked })).toMatchObject({
    changed: Object.keys(written),
  })
  expect(agent.model().diagrams.find((each) => each.id === id)).toMatchObject(written)
})

test('the paper that every sheet has is not written down', async () => {
  const agent = await connect()
  await agent.change('diagram.update', { id: 'sheet', paper: 'A0' })
  await agent.change('diagram.update', { id: 'sheet', paper: 'A2' })
  expect(agent.model().diagrams[1]).not.toHaveProperty('paper')
})

test.each([
  ['diagram.create', { kind: 'map' }, /^"name" must not be blank$/],
  ['diagram.create', { kind: 'container' }, /^"applicationId" is required/],
  ['diagram.update', { id: 'map', lanes: ['ada'] }, /^"lanes" is for a business sheet$/],
  ['diagram.update', { id: 'sheet', lanes: ['crm'] }, /^"lanes" must name actors; crm is a application$/],
  ['diagram.update', { id: 'sheet', areas: ['quote'] }, /quote is not one$/],
  ['diagram.update', { id: 'sheet', areaSpans: { sell: 5 } }, /from 1 to 4$/],
  ['diagram.update', { id: 'sheet', journeyId: 'sell' }, /must name a root step/],
  ['diagram.update', { id: 'layer7', colourBy: 'mood' }, /aspect:<key>, or one:<id>$/],
  ['diagram.update', { id: 'drawing', xml: '<mxfile><diagram>7Vpbc9</diagram></mxfile>' }, /is compressed/],
] as const)('%s %j is refused', async (tool, args, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal('agent.badArguments', expect.stringMatching(detail)))
})
