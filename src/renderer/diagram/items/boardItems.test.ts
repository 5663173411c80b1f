import { expect, test } from 'vitest'

import { splitRoutes } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardInputs } from './boardItems.ts'
import { buildNodes } from './buildCards.ts'
import { buildEdges } from './buildLines.ts'

const element = (id: string, kind: Element['kind'], rest: Partial<Element> = {}): Element => ({
  id,
  kind,
  name: id.toUpperCase(),
  lifecycle: 'live',
  ...rest,
})
const flow = (id: string, sourceId: string, targetId: string, rest: Partial<Relation> = {}): Relation => ({
  id,
  type: 'flow',
  sourceId,
  targetId,
  ...rest,
})

interface Board {
  readonly elements?: readonly Element[]
  readonly relations?: readonly Relation[]
  readonly at?: Readonly<Record<string, readonly [x: number, y: number, width?: number, height?: number]>>
  readonly diagram?: Partial<StoredDiagram>
  readonly routes?: readonly RouteRow[]
}

/** The inside of an application with two containers, seen with a neighbour. */
const inside: Board = {
  elements: [
    element('shop', 'application'),
    element('web', 'component', { parentId: 'shop' }),
    element('store', 'component', { parentId: 'shop' }),
    element('billing', 'application'),
    element('ledger', 'component', { parentId: 'billing' }),
  ],
  at: { web: [100, 100], store: [400, 100], shop: [0, 0, 700, 300], billing: [900, 100] },
  diagram: { kind: 'container', applicationElementId: 'shop' },
}

function inputsOf({ elements = [], relations = [], at = {}, diagram, routes = [] }: Board): BoardInputs {
  const split = splitRoutes(routes)
  const board: StoredDiagram = {
    id: 'board',
    kind: 'layer7',
    name: 'Board',
    members: Object.keys(at).map((id) => ({ id })),
    ...diagram,
    ...(split.lines && { lines: split.lines }),
    geometry: {
      nodes: Object.entries(at).map(([id, [x, y, width, height]]) => ({
        id,
        x,
        y,
        ...(width !== undefined && { width }),
        ...(height !== undefined && { height }),
      })),
      ...(split.routes && { routes: split.routes }),
    },
  }
  const model: StoredModel = { name: 'Shop', elements, relations, diagrams: [board] }
  return {
    model,
    diagram: board,
    readOnly: false,
    selectedElementIds: new Set(),
    selectedConnectionIds: new Set(),
  }
}

const linesOf = (board: Board, more: Partial<BoardInputs> = {}) =>
  buildEdges({ ...inputsOf(board), ...more }).map(({ id, source, target }) => `${id} ${source}→${target}`)

const boundaryOf = (board: Board, more: Partial<BoardInputs> = {}) =>
  buildNodes({ ...inputsOf(board), ...more })[0]!

test('the boundary lies under all cards and holds its containers, never smaller than it was stored', () => {
  expect(boundaryOf(inside)).toMatchObject({
    type: 'applicationBoundary',
    position: { x: 0, y: 0 },
    width: 700,
    height: 300,
  })
  const wider = { ...inside, at: { ...inside.at, store: [700, 100] as const } }
  expect(boundaryOf(wider).width).toBe(700 + 200 + 56)
  expect(boundaryOf(wider, { deployment: true })).toMatchObject({ position: { x: 0, y: -28 }, width: 980 })
})

test('cards follow each other as they are read: zone by zone, group by group, row by row', () => {
  const at = {
    archive: [300, 800],
    ledger: [600, 210],
    billing: [400, 300],
    portal: [400, 200],
    desk: [260, 206],
    site: [20, 500],
    household: [500, 20],
  } as const
  const members = [
    { id: 'archive', zone: 'management' },
    { id: 'ledger' },
    { id: 'billing', group: 'customers' },
    { id: 'portal', group: 'customers' },
    { id: 'desk', group: 'customers' },
    { id: 'site', zone: 'inputChannels' },
    { id: 'household', zone: 'actors' },
  ] as const
  const elements = members.map(({ id }) => element(id, 'application'))
  const drawn = buildNodes(inputsOf({ elements, at, diagram: { members } })).map(({ id }) => id)
  expect(drawn).toEqual(['household', 'site', 'desk', 'portal', 'billing', 'ledger', 'archive'])
})

test('a card beside the boundary gives way while the boundary is grown', () => {
  const close = { ...inside, at: { ...inside.at, store: [460, 100] as const, billing: [720, 100] as const } }
  const xOf = (deployment: boolean) =>
    buildNodes({ ...inputsOf(close), deployment }).find(({ id }) => id === 'billing')?.position.x
  expect([xOf(false), xOf(true)]).toEqual([720, 460 + 200 + 80 + 16])
})

test('the help of an empty boundary shows only where it fits and covers nothing', () => {
  const shop = element('shop', 'application')
  const empty = (at: NonNullable<Board['at']>) =>
    boundaryOf({ ...inside, elements: [shop, element('billing', 'application')], at }).data.c4Empty
  expect(empty({ shop: [0, 0] })).toBe(true)
  expect(empty({ shop: [0, 0, 286, 360] })).toBeUndefined()
  expect(empty({ shop: [0, 0], billing: [200, 100] })).toBeUndefined()
})

test('a container board draws lines at the containers of its subject, and at other applications as a whole', () => {
  const board: Board = {
    ...inside,
    relations: [
      flow('interface', 'shop', 'billing'),
      flow('landing', 'web', 'billing', { refines: 'interface' }),
      flow('inner', 'store', 'ledger'),
      flow('hidden', 'billing', 'ledger'),
      flow('plain', 'billing', 'shop'),
      { ...flow('hosting', 'web', 'store'), type: 'hostedOn' },
    ],
  }
  expect(linesOf(board)).toEqual(['landing web→billing', 'inner store→billing', 'plain billing→shop'])
  expect(
    buildEdges(inputsOf(board)).map(({ data, reconnectable }) => [
      data?.number,
      data?.unlanded,
      reconnectable,
    ]),
  ).toEqual([
    [1, undefined, 'source'],
    [2, undefined, true],
    [3, true, 'target'],
  ])
})

test('a card beside the application is joined to it by the sides that face each other, however long those are', () => {
  const board: Board = {
    ...inside,
    at: { ...inside.at, shop: [0, 0, 700, 900], billing: [-300, -100] },
    relations: [flow('out', 'shop', 'billing'), flow('in', 'billing', 'shop')],
  }
  expect(buildEdges(inputsOf(board)).map(({ data }) => data?.anchors)).toMatchObject([
    { sourcePosition: 'left', targetPosition: 'right' },
    { sourcePosition: 'right', targetPosition: 'left' },
  ])
})

test('a board shows what stands on its day', () => {
  const board: Board = {
    elements: [
      element('old', 'application', { lifecycleDates: { retired: '2026-01-01' }, successorId: 'next' }),
      element('next', 'application', { lifecycle: 'planned', lifecycleDates: { live: '2026-01-01' } }),
      element('crm', 'application'),
    ],
    relations: [flow('before', 'old', 'crm'), flow('after', 'next', 'crm', { validFrom: '2026-01-01' })],
    at: { old: [0, 0], next: [300, 0], crm: [600, 0] },
  }
  expect(linesOf(board, { asOfDay: '2025-12-31' })).toEqual(['before old→crm', 'replaces:old:next old→next'])
  expect(linesOf(board, { asOfDay: '2026-01-01' })).toEqual(['after next→crm'])
  const phases = buildNodes({ ...inputsOf(board), asOfDay: '2025-12-31' }).map(({ data }) => data.phase)
  expect(phases).toEqual(['live', 'planned', 'live'])
})

test('the line to a successor keeps off one that runs the other way, which would else seem to point both ways', () => {
  const edges = buildEdges(
    inputsOf({
      elements: [element('old', 'application', { successorId: 'next' }), element('next', 'application')],
      relations: [flow('back', 'next', 'old')],
      at: { old: [0, 0], next: [600, 0] },
    }),
  )
  const [back, replaces] = edges.map(({ data }) => data!.anchors!)
  expect([back!.sourceY, back!.targetY]).not.toContain(replaces!.sourceY)
  expect([back!.sourceY, back!.targetY]).not.toContain(replaces!.targetY)
})

test('while a card is dragged its automatic lines lose their bends until new ones are worked out', () => {
  const bend = { x: 50, y: 200 }
  const inputs = inputsOf({
    elements: [element('a', 'application'), element('b', 'application')],
    relations: [flow('auto', 'a', 'b'), flow('hand', 'a', 'b')],
    at: { a: [0, 0], b: [500, 0] },
    routes: [
      { relationId: 'auto', source: 'auto', waypoints: [bend] },
      { relationId: 'hand', source: 'manual', waypoints: [bend] },
    ],
  })
  const bends = (more: Partial<BoardInputs>) =>
    buildEdges({ ...inputs, ...more }).map(({ data }) => data?.waypoints.length)
  const draggingElementIds = new Set(['a'])
  const preview = { relationId: 'auto', waypoints: [bend, bend] }
  expect(bends({})).toEqual([1, 1])
  expect(bends({ draggingElementIds })).toEqual([0, 1])
  expect(bends({ draggingElementIds, previewRoutes: new Map([['auto', preview]]) })).toEqual([2, 1])
})

test.each<{ line: string; rest: Partial<Relation>; arrows: readonly string[] }>([
  { line: 'a line', rest: {}, arrows: ['end'] },
  { line: 'a line both ways', rest: { isBidirectional: true }, arrows: ['start', 'end'] },
  {
    line: 'a line both ways without its first arrowhead',
    rest: { isBidirectional: true, sourceArrowhead: 'none' },
    arrows: ['end'],
  },
  { line: 'a line without arrowheads', rest: { targetArrowhead: 'none' }, arrows: [] },
])('$line has arrowheads at $arrows', ({ rest, arrows }) => {
  const [line] = buildEdges(
    inputsOf({
      elements: [element('a', 'application'), element('b', 'application')],
      relations: [flow('line', 'a', 'b', { ...rest, color: 'url(//elsewhere)' })],
      at: { a: [0, 0], b: [500, 0] },
    }),
  )
  const found = [line?.data?.arrowAtSource && 'start', line?.data?.arrowAtTarget && 'end'].filter(Boolean)
  expect(found).toEqual(arrows)
  expect(line?.data?.color).toBeUndefined()
})

test('what did not change since the last pass is the very same object', () => {
  const inputs: BoardInputs = {
    ...inputsOf({ ...inside, relations: [flow('one', 'web', 'billing'), flow('two', 'store', 'web')] }),
    lineName: (source, target) => `${source} to ${target}`,
  }
  const nodes = buildNodes(inputs)
  const edges = buildEdges(inputs)
  expect(buildNodes({ ...inputs }, nodes)).toBe(nodes)
  expect(buildEdges({ ...inputs }, edges)).toBe(edges)

  const relations = inputs.model.relations.map((relation) =>
    relation.id === 'two' ? { ...relation, label: 'reads' } : relation,
  )
  const renamed = buildEdges({ ...inputs, model: { ...inputs.model, relations } }, edges)
  expect(renamed[0]).toBe(edges[0])
  expect(renamed[1]?.data?.label).toBe('reads')
  const elements = inputs.model.elements.map((each) =>
    each.id === 'store' ? { ...each, name: 'Stock' } : each,
  )
  const ofRenamedCard = buildEdges({ ...inputs, model: { ...inputs.model, elements } }, edges)
  expect(ofRenamedCard.map(({ ariaLabel }) => ariaLabel)).toEqual(['WEB to BILLING', 'Stock to WEB'])
  const picked = buildNodes({ ...inputs, selectedElementIds: new Set(['web']) }, nodes)
  expect(picked.filter((node, at) => node !== nodes[at]).map(({ id }) => id)).toEqual(['web'])
})

test('a move makes only the moved card and its lines anew, wherever that leaves them', () => {
  const board: Board = {
    elements: ['a', 'b', 'c', 'd'].map((id) => element(id, 'application')),
    relations: [flow('one', 'a', 'b'), flow('two', 'c', 'd')],
    at: { a: [0, 0], b: [400, 0], c: [0, 400], d: [400, 400] },
  }
  const inputs = inputsOf(board)
  const [nodes, edges] = [buildNodes(inputs), buildEdges(inputs)]
  const geometry = inputs.diagram.geometry!
  const places = geometry.nodes.map((place) => (place.id === 'a' ? { ...place, x: 800 } : place))
  const moved = { ...inputs, diagram: { ...inputs.diagram, geometry: { ...geometry, nodes: places } } }

  const [nodesNow, edgesNow] = [buildNodes(moved, nodes), buildEdges(moved, edges)]
  expect(nodesNow.filter((node) => !nodes.includes(node)).map(({ id }) => id)).toEqual(['a'])
  expect(edgesNow.filter((edge) => !edges.includes(edge)).map(({ id }) => id)).toEqual(['one'])
  expect(nodesNow.map(({ id }) => id)).toEqual(buildNodes(moved).map(({ id }) => id))
  expect(edgesNow[0]!.data).toEqual(buildEdges(moved)[0]!.data)
})

test('a card shows how well what it runs on is kept, where nobody has said so', () => {
  const board: Board = {
    elements: [
      element('crm', 'application'),
      element('own', 'application', { aspects: { platform: { status: 'atRisk' } } }),
      element('loose', 'application'),
      element('cloud', 'platform', { outside: true }),
    ],
    relations: [{ ...flow('hosting', 'crm', 'cloud'), type: 'hostedOn' }],
    at: { crm: [0, 0], own: [300, 0], loose: [600, 0] },
  }
  const inputs = inputsOf(board)
  const nodes = buildNodes(inputs)
  expect(nodes.map(({ data }) => data.element.aspects?.['platform']?.status)).toEqual([
    'partial',
    'atRisk',
    'none',
  ])
  expect(buildNodes({ ...inputs }, nodes)).toBe(nodes)
})
