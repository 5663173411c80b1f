/*
 * Drives the board tools through a connected agent and checks both the answers and the model that
 * results. One small set of records serves most tests: a landscape with bands and a group, and a
 * board of the inside of one application. Tests of full or crowded landscapes build their own
 * records. Successful changes are compared by the fields that matter to the case, refusals by
 * their code and detail.
 */
import { expect, test } from 'vitest'

import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { rectHolds, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'

/**
 * Shorthand for a node without a size of its own, used for stored geometry and for expected
 * answers alike.
 */
const node = (id: string, x: number, y: number) => ({ id, x, y })

/** Two cards in the landscape, one of them in a group, a person at the top, and a platform that is not drawn. */
const landscape = {
  id: 'landscape',
  kind: 'layer7',
  name: 'Landscape',
  groups: [{ id: 'core', name: 'Core' }],
  members: [{ id: 'crm', zone: 'landscape', group: 'core' }, { id: 'shop' }, { id: 'ada', zone: 'actors' }],
  lines: [{ relationId: 'shop-crm', source: 'manual' }],
  geometry: {
    nodes: [node('crm', 400, 300), node('shop', 700, 300), node('ada', 300, 40)],
    groups: [{ id: 'core', x: 372, y: 258, width: 256, height: 200 }],
    routes: [{ relationId: 'shop-crm', waypoints: [{ x: 650, y: 365 }] }],
  },
}
/**
 * The board of shop's own inside: shop is the boundary, 520 wide, web lies within it, and crm at x
 * 600 stands outside, so it is the card that must not be carried along.
 */
const inside = {
  id: 'inside',
  kind: 'container',
  name: 'Shop',
  applicationElementId: 'shop',
  members: [{ id: 'shop' }, { id: 'web' }, { id: 'crm' }],
  geometry: {
    nodes: [{ id: 'shop', x: 0, y: 0, width: 520, height: 360 }, node('web', 100, 100), node('crm', 600, 0)],
  },
}
/**
 * web has shop as its parent, which ties the two together on the inside board. cloud and selling
 * are known elements on no board, which separates "not drawn" from "unknown id".
 */
const sales = {
  elements: [
    element('crm'),
    element('shop'),
    element('web', { kind: 'component', parentId: 'shop' }),
    element('cloud', { kind: 'platform' }),
    unit('ada'),
    element('selling', { kind: 'function' }),
  ],
  relations: [line('flow', 'shop', 'crm')],
  diagrams: [landscape, inside],
}
/**
 * A function rather than a shared agent, so that each test connects anew and does not build on the
 * moves of another.
 */
const connect = () => connectAgent({ scopes: { sales } })

// The first board is meant where a row names none. The beside rows show that a card takes over the
// band and group of its anchor, even when it came from another band.
test.each([
  {
    what: 'a platform is drawn in the band of management',
    tool: 'element.draw',
    args: { id: 'cloud' },
    answer: { diagramId: 'landscape', elementId: 'cloud', zone: 'management' },
  },
  {
    what: 'a card is put into the band that is named',
    tool: 'element.place',
    args: { id: 'shop', x: 1450, y: 400, zone: 'externalSystems' },
    answer: { x: 1450, y: 400, zone: 'externalSystems' },
  },
  {
    what: 'a card that would hang out of its band is pulled into it, and says so',
    tool: 'element.place',
    args: { id: 'ada', x: 300, y: -30 },
    answer: { x: 300, y: 0, clamped: true, note: expect.any(String) },
  },
  {
    what: 'a card finds a free place in a group',
    tool: 'element.place',
    args: { id: 'shop', domainGroup: ' Core ' },
    answer: { domainGroup: 'Core', zone: 'landscape' },
  },
  {
    what: 'a card that comes into the landscape gets a free place there',
    tool: 'element.place',
    args: { id: 'ada', zone: 'landscape' },
    answer: { zone: 'landscape', y: expect.toSatisfy((y: number) => y > 150) },
  },
  {
    what: 'a card that is put beside another joins its band',
    tool: 'placeNextTo',
    args: { elementId: 'shop', anchorId: 'ada', side: 'below' },
    answer: { zone: 'actors', y: 20, clamped: true },
  },
  {
    what: 'a card that is put beside another joins its group',
    tool: 'placeNextTo',
    args: { elementId: 'ada', anchorId: 'crm' },
    answer: { zone: 'landscape', domainGroup: 'Core', x: 640, y: 300 },
  },
  {
    what: 'cards are lined up',
    tool: 'align',
    args: { elementIds: ['crm', 'shop'], axis: 'left' },
    answer: { moved: [node('shop', 400, 300)] },
  },
  {
    what: 'a card leaves one board and no more',
    tool: 'element.undraw',
    args: { id: 'shop' },
    answer: { undrawn: true },
  },
] as const)('$what', async ({ tool, args, answer }) => {
  const agent = await connect()
  // Only the listed fields are compared, so a row can leave out a position that free-slot search
  // settles.
  expect(await agent.change(tool, args)).toMatchObject(answer)
})

test('cards move as under a person’s hand: bends of their lines follow, and an application takes its containers along', async () => {
  const agent = await connect()
  // Reads the model at every call, so that each expectation sees the state after the latest
  // change.
  const board = (at: number) => agent.model().diagrams[at]!.geometry
  await agent.change('moveBy', { elementIds: ['shop', 'crm'], dx: 10, dy: 20 })
  // Both ends of the line move by 10 and 20, so its bend goes from 650, 365 to 660, 385. ada was
  // not named and stays.
  expect(board(0)).toMatchObject({
    nodes: [node('crm', 410, 320), node('shop', 710, 320), node('ada', 300, 40)],
    routes: [{ waypoints: [{ x: 660, y: 385 }] }],
  })

  await agent.change('moveBy', { elementIds: ['shop'], dx: 5, dy: 5, diagramId: 'inside' })
  // Only shop is named, yet web follows from 100 to 105, while crm outside the boundary stays at
  // 600.
  expect(board(1)?.nodes).toMatchObject([node('shop', 5, 5), node('web', 105, 105), node('crm', 600, 0)])
  // What is not part of the application steps aside where its containers widen it.
  await agent.change('moveBy', { elementIds: ['web'], dx: 300, dy: 0, diagramId: 'inside' })
  // web now starts at 405, which widens the boundary towards crm, so crm has to give way although
  // the call did not name it.
  expect(board(1)?.nodes[2]?.x).toBeGreaterThan(600)
})

test('a full landscape grows for a card that comes into it from a band', async () => {
  // Three rows of four cards, at x 150 to 540 and y 100 to 320, fill the small canvas below.
  const full = Array.from({ length: 12 }, (_, i) =>
    node(`full-${i}`, 150 + (i % 4) * 130, 100 + Math.floor(i / 4) * 110),
  )
  const canvas = { width: 840, height: 520 }
  const members = [{ id: 'ada', zone: 'actors' }, ...full.map(({ id }) => ({ id }))]
  const small = { ...landscape, groups: [], lines: [], members }
  const geometry = { nodes: [node('ada', 300, 20), ...full], canvas }
  const elements = [unit('ada'), ...full.map(({ id }) => element(id))]
  const agent = await connectAgent({ scopes: { sales: { elements, diagrams: [{ ...small, geometry }] } } })
  await agent.change('element.place', { id: 'ada', zone: 'landscape' })
  // Only growth is asserted, not the amount, since that depends on the size of the cards and the
  // air around them.
  expect(agent.model().diagrams[0]?.geometry?.canvas?.height).toBeGreaterThan(canvas.height)
})

test('a landscape grows with a group that takes in card after card', async () => {
  const agent = await connect()
  // Each step files one more card under Core, so later steps must see the box as the earlier ones
  // left it.
  const steps = Array.from({ length: 8 }, (_, at) => ({
    tool: 'element.add',
    args: { name: `Part ${at}`, domainGroup: 'Core' },
  }))
  await agent.call('batch', { steps })
  // Totals of zero say that box and band grew together: no card hangs out of its band or group,
  // and none lies on another.
  expect(await agent.call('diagram.inspect')).toMatchObject({
    outsideZone: { total: 0 },
    outsideGroup: { total: 0 },
    overlaps: { total: 0 },
  })
})

test('what another scope keeps is brought in, and not added a second time', async () => {
  const { call } = await connect()
  // Drawing and connecting both come upon an id that these records lack, and both must point to
  // the scope that keeps it instead of making a second element.
  for (const [tool, args] of [
    ['element.draw', { id: 'desk' }],
    ['connect', { sourceId: 'crm', targetId: 'desk' }],
  ] as const) {
    const detail = expect.stringMatching(/kept in care.*ask the person/)
    expect(await call(tool, args)).toEqual(refusal('agent.unknownId', detail))
  }
})

// The first row returns to five groups after all have begun, so each must grow beside its
// neighbours. The second makes 16 groups of three cards, which forces new groups into further
// rows.
test.each([
  ['one card after another', ['1', '2', '3', '4', '5', '1', '2', '3', '4', '5']],
  ['in more columns than a landscape has', Array.from({ length: 48 }, (_, at) => `${Math.floor(at / 3)}`)],
])(
  'groups that begin %s lie clear of each other and the bands, with air around the cards',
  async (_, names) => {
    // A group box without any height lies in the way from the start. The search for a next row
    // must get past it and still come to an end.
    const flat = { id: 'flat', x: 0, y: 0, width: 0, height: 0 }
    const drawn = { groups: [{ id: 'flat', name: 'Flat' }], geometry: { nodes: [], groups: [flat] } }
    const board = { id: 'landscape', kind: 'layer7', name: 'New', members: [], ...drawn }
    const agent = await connectAgent({ scopes: { sales: { diagrams: [board] } } })
    for (const name of names) await agent.change('element.add', { name, domainGroup: name })
    const [{ geometry, members } = { members: [] }] = agent.model().diagrams
    // The first group is the flat one, which never gets a card, so it is left out of the checks.
    const { nodes = [], groups: [, ...groups] = [] } = geometry ?? {}
    // Names repeat in both rows, and a repeated name must find its group again: 5 groups from ten
    // names, 16 from 48.
    expect(groups).toHaveLength(new Set(names).size)
    for (const box of groups) {
      const cards = nodes.filter(({ id }) => members.some((card) => card.id === id && card.group === box.id))
      // The box must be exactly what its own cards need, so a group that grew too far fails as
      // well as one that is too small.
      expect(box).toMatchObject(groupRectAround(cards.map((card) => placementRect('application', card)))!)
      expect(rectHolds(zoneRect('landscape', geometry!), box)).toBe(true)
      // A box intersects itself, so a list of just that box means that it is clear of the others.
      expect(groups.filter((other) => rectsIntersect(box, other))).toEqual([box])
    }
  },
)

test('a group is drawn around its cards, grows with them, and goes without them', async () => {
  const agent = await connect()
  const groups = () => agent.model().diagrams[0]?.groups
  const filed = () => agent.model().diagrams[0]?.members.map(({ group }) => group)

  const made = await agent.change('group', { name: 'Sales', elementIds: ['shop'], color: '#2e86c1' })
  // shop stands at 700, 300, so the box begins 28 to the left of it and 42 above.
  expect(made).toMatchObject({ created: true, members: ['shop'], box: { x: 672, y: 258 } })
  // Core exists already, so its box is widened rather than drawn anew: from 372 to the right edge
  // of shop's surroundings at 928, which makes 556.
  expect(await agent.change('group', { name: 'Core', elementIds: ['shop'] })).toMatchObject({
    created: false,
    box: { x: 372, y: 258, width: 556 },
  })
  // Filing under Core takes shop out of Sales, as a card has one group at a time. Sales stays on
  // the board without cards.
  expect(filed()).toEqual(['core', 'core', undefined])

  // A colour of null leaves the held one alone, while an empty string below removes it.
  await agent.call('group', { name: 'Sales', color: null })
  expect(groups()).toContainEqual({ id: 'sales', name: 'Sales', color: '#2e86c1' })
  await agent.change('group', { name: 'Sales', color: '' })
  expect(groups()).toEqual([
    { id: 'core', name: 'Core' },
    { id: 'sales', name: 'Sales' },
  ])
  // No group is named "core" in small letters, so this one is found by its id. Only the named card
  // is unfiled and the group stays.
  await agent.change('ungroup', { name: 'core', elementIds: ['shop'] })
  expect(filed()).toEqual(['core', undefined, undefined])
  // Without elements the group itself goes, and the answer names the cards that were still in it.
  expect(await agent.change('ungroup', { name: 'Core', elementIds: null })).toMatchObject({
    dissolved: true,
    unfiled: ['crm'],
  })
  expect([groups(), filed()]).toEqual([[{ id: 'sales', name: 'Sales' }], [undefined, undefined, undefined]])
})

// Each of these is refused for its arguments, and the detail tells the agent what to do or why it
// cannot be done. Patterns with both anchors pin the whole sentence.
test.each([
  ['element.draw', { id: 'shop' }, /^shop is drawn on landscape already; element.place moves it$/],
  ['element.draw', { id: 'selling' }, /^a function is not drawn on a layer7 view$/],
  ['element.draw', { id: 'cloud', domainGroup: 'Core' }, /only landscape cards are grouped/],
  ['element.undraw', { id: 'shop', diagramId: 'inside' }, /always shows it/],
  [
    'element.place',
    { id: 'shop', x: 1450, y: 400 },
    /is in the externalSystems band; say zone: externalSystems/,
  ],
  ['element.place', { id: 'shop', x: 1 }, /^give x and y together$/],
  ['element.place', { id: 'shop', width: 300 }, /^a size and a cell are a sheet's/],
  ['element.place', { id: 'ada', domainGroup: 'Core' }, /^ada is in the actors band/],
  ['group', { name: 'New' }, /^a new group needs at least one element$/],
  ['group', { name: 'Core', elementIds: ['ada'] }, /^ada is in the actors band/],
  ['group', { name: 'Core', diagramId: 'inside' }, /not a landscape board$/],
  ['ungroup', { name: 'Core', elementIds: ['shop'] }, /^shop is not in Core$/],
] as const)('%s %j is refused', async (tool, args, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal('agent.badArguments', expect.stringMatching(detail)))
})

test('what a board does not show cannot be moved on it', async () => {
  const agent = await connect()
  // crm is a valid card in each call, so one bad id is enough to refuse the whole move.
  const move = (id: string) => agent.call('moveBy', { elementIds: ['crm', id], dx: 1, dy: 1 })
  expect(await move('cloud')).toEqual(refusal('agent.notDrawn', 'cloud'))
  expect(await move('gone')).toEqual(refusal('agent.unknownId', 'element gone'))
})
