/*
 * Checks what diagram.inspect answers for the different kinds of view, by calling the tool through
 * a connected agent. The inspect helper builds a scope named sales from one diagram and some
 * records and returns the answer. Expectations on geometry follow from the coordinates given here,
 * so moving a card changes several of them at once.
 */
import { expect, test } from 'vitest'

import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'
import { element, line, unit } from '#test/drivers/smallRecords.ts'

/**
 * The last argument is spread over the card, which is how a test puts it in a group.
 */
const card = (id: string, zone = 'landscape', more: object = {}) => ({ id, zone, ...more })
const at = (id: string, x: number, y: number) => ({ id, x, y })

/** Its cards are 200 by 130. */
const board = {
  id: 'now',
  kind: 'layer7',
  name: 'Now',
  groups: [
    { id: 'outer', name: 'Outer' },
    { id: 'inner', name: 'Inner' },
  ],
  members: [
    card('a', 'landscape', { group: 'outer' }),
    card('b'),
    card('c'),
    card('d', 'actors'),
    card('gone'),
  ],
  geometry: {
    nodes: [at('a', 400, 300), at('b', 600, 200), at('c', 610, 320), at('d', 900, 500)],
    groups: [
      { id: 'outer', x: 380, y: 250, width: 500, height: 400 },
      { id: 'inner', x: 400, y: 300, width: 200, height: 150 },
    ],
  },
}
/**
 * There is no element for the card 'gone', so the board has five cards but four drawn elements.
 */
const elements = ['a', 'b', 'c', 'd', 'part'].map((id) => element(id))

/**
 * What is given in more is spread last and can replace the elements or the list of diagrams.
 * Without a diagramId in args, the view open in the session is the one inspected.
 */
const inspect = async (diagram: object, more: object = {}, args: object = {}) => {
  const agent = await connectAgent({ scopes: { sales: { elements, diagrams: [diagram], ...more } } })
  return agent.call('diagram.inspect', args)
}

test('a landscape is judged by what lies over, across or outside of something', async () => {
  const relations = [line('flow', 'a', 'd'), line('flow', 'b', 'a')]
  // Card a ends at x 600 where b begins, so they only touch. Cards b and c share x 610 to 800 and
  // y 320 to 330, hence 190 by 10. A straight line between the middles of a (500, 365) and d
  // (1000, 565) is at y 445 when x is 700, which is inside c. Inner lies wholly within Outer,
  // which does not count as an overlap.
  expect(await inspect(board, { relations })).toMatchObject({
    drawn: { elements: 4, connections: 2 },
    // What only touches does not overlap.
    overlaps: { total: 1, some: [{ a: 'b', b: 'c', width: 190, height: 10 }] },
    crossings: { total: 1, some: [{ connectionId: 'a-d', elementId: 'c' }] },
    outsideZone: { some: [{ elementId: 'd', zone: 'actors', actually: 'landscape' }] },
    outsideGroup: { total: 0 },
    groupOverlaps: { total: 0 },
    orphans: { some: ['c'] },
    routes: { stored: 0, floating: 2 },
    groups: [
      { name: 'Outer', members: ['a'] },
      { name: 'Inner', members: [] },
    ],
  })
  const [outer, inner] = board.geometry.groups
  // Moved to x 300, Inner reaches to 500 while Outer begins at 380, so they share 120 by 150 and
  // neither holds the other. Card b is said to be in Inner, but its middle (700, 265) lies in
  // Outer.
  const moved = {
    ...board,
    members: [card('b', 'landscape', { group: 'inner' })],
    geometry: { ...board.geometry, groups: [outer, { ...inner, x: 300 }] },
  }
  expect(await inspect(moved)).toMatchObject({
    outsideGroup: { some: [{ elementId: 'b', domainGroup: 'Inner', actually: 'Outer' }] },
    groupOverlaps: { total: 1, some: [{ a: 'Inner', b: 'Outer', width: 120, height: 150 }] },
  })
  // With no cards there is nothing to put bounds around, so they are left out, while the density
  // still lists a zone with a fill of 0.
  const empty = await inspect({ ...board, members: [] })
  expect(empty).not.toHaveProperty('bounds')
  expect(empty.density).toContainEqual({ zone: 'actors', elements: 0, fill: 0 })
})

test('an application around its containers is not in their way, and they are not in that of its lines', async () => {
  // The part covers x 100 to 300 and y 100 to 230, wholly inside the 600 by 400 of application a.
  // That must count neither as an overlap nor as something in the way of the line from a to b.
  const inside = {
    id: 'inside',
    kind: 'container',
    name: 'A',
    applicationElementId: 'a',
    members: [{ id: 'a' }, { id: 'part' }, { id: 'b' }],
    geometry: {
      nodes: [{ ...at('a', 0, 0), width: 600, height: 400 }, at('part', 100, 100), at('b', 900, 100)],
    },
  }
  expect(await inspect(inside, { relations: [line('flow', 'a', 'b')] })).toMatchObject({
    drawn: { elements: 3, connections: 1 },
    overlaps: { total: 0 },
    crossings: { total: 0 },
  })
})

test('a sheet and a map tell what they lay out', async () => {
  // The name of quote is 60 characters long, too much for three lines of an m tile, so it has to
  // turn up among the cut names.
  const functions = [
    element('sell', { kind: 'function' }),
    element('quote', { kind: 'function', parentId: 'sell', name: 'Quote '.repeat(10) }),
  ]
  const more = { elements: [...functions, element('a')], relations: [line('supports', 'a', 'quote')] }
  const sheet = { id: 'sheet', kind: 'sheet', name: 'Sheet', members: [], areas: ['sell'], paper: 'wide' }
  // No span is stored for the area, so 1 is told. The parent sell is the area itself, which leaves
  // quote as the one capability to count.
  expect(await inspect(sheet, more)).toMatchObject({
    poster: { placed: false, tile: 'm', namesCut: { some: ['quote'] } },
    grid: { paper: 'wide', width: 2245, height: 1587, maxSpan: 4 },
    areas: {
      total: 1,
      some: [{ id: 'sell', span: 1, capabilities: [{ id: 'quote', coverage: 'covered' }] }],
    },
    counts: { capabilities: 1, uncovered: 0 },
  })
  const map = { id: 'map', kind: 'map', name: 'Map', members: [] }
  // Unlike the sheet, the map gives the parent a row of its own, marked as no leaf.
  expect(await inspect(map, more)).toMatchObject({
    columns: { some: [{ id: 'a', known: true }] },
    rows: {
      total: 2,
      some: [
        { id: 'sell', leaf: false },
        { id: 'quote', leaf: true, gaps: 0 },
      ],
    },
  })
  // The support ends in 2035 and the sheet stands at 2040, while the map has no day of its own.
  const ended = {
    ...more,
    relations: [line('supports', 'a', 'quote', { validUntil: '2035-01-01' })],
    diagrams: [map, { ...sheet, asOf: '2040-01-01' }],
  }
  // As the screen reads it: on the day of the sheet.
  expect(await inspect(map, ended)).toMatchObject({ counts: { covered: 0, uncovered: 1 } })
})

test('a technology landscape tells who uses what, and what delivers it', async () => {
  // One use and one realisation make the two edges. The service is told from both sides: by how
  // many use it and by what realises it.
  const more = {
    elements: [
      element('a'),
      element('queue', { kind: 'platformService' }),
      element('cloud', { kind: 'platform' }),
    ],
    relations: [line('uses', 'a', 'queue'), line('realises', 'cloud', 'queue')],
  }
  expect(await inspect({ id: 't', kind: 'technology', name: 'T', members: [] }, more)).toMatchObject({
    groups: { some: [{ applications: [{ id: 'a', uses: ['queue'] }] }] },
    services: { some: [{ id: 'queue', depth: 0, consumers: 1, realisedBy: ['cloud'] }] },
    platforms: { some: [{ id: 'cloud', realises: ['queue'] }] },
    edges: { total: 2 },
  })
})

test('a chart tells its units by their ids, and a Conway map what the units have not declared', async () => {
  const assignment = { id: 'as', unitId: 'sales-team', roleId: 'lead', person: { person: 'p0' } }
  // The squad sits below the sales team, and each of them has one application with a flow between
  // the two. Application c has no party, so it belongs to no unit.
  const more = {
    elements: [
      unit('sales-team', { parentId: 'board' }),
      unit('squad', { parentId: 'sales-team' }),
      element('a', { partyId: 'sales-team' }),
      element('b', { partyId: 'squad' }),
      element('c'),
    ],
    relations: [line('flow', 'a', 'b')],
    assignments: [assignment],
  }
  const view = (kind: string) => ({ id: kind, kind, name: kind, members: [] })
  // A limit of 1 leaves room for the root alone: its children are empty, but units still says 2.
  // The assignment names no share and is told as 100 percent.
  const chart = await inspect(view('chart'), more, { limit: 1 })
  expect(chart).toMatchObject({
    units: 2,
    people: 1,
    roots: [
      {
        id: 'sales-team',
        scope: 'sales',
        unitType: 'Team',
        slots: [{ role: 'Lead', holders: [{ personId: 'p0', share: 100 }] }],
        children: [],
      },
    ],
  })
  // The flow from a to b runs between two units with no interaction declared, so it is told as
  // crossing and undeclared, and at least one finding has the weight 'review'.
  expect(await inspect(view('conway'), more)).toMatchObject({
    groups: [{ unitId: 'sales-team' }, { unitId: 'squad' }, { unit: null, applications: [{ id: 'c' }] }],
    crossing: { some: [{ flowId: 'a-b', status: 'undeclared' }] },
    findings: { some: expect.arrayContaining([expect.objectContaining({ weight: 'review' })]) },
  })
})

test('a view that the scope does not keep is not known', async () => {
  // Here 'gone' is a card on the board and not a diagram, so the id must be refused even though a
  // view is open.
  expect(await inspect(board, {}, { diagramId: 'gone' })).toEqual(refusal('agent.unknownId', 'diagram gone'))
})
