/*
 * Runs tidyContainer and layersByCategory on the small board of an application with two
 * containers, a buyer and a bank. The tests share one model and one diagram, and spread them into
 * copies where they need other relations, sizes or places. Most checks compare rectangles read
 * from the placements: what the boundary has to hold, what has to stay out of it and what may not
 * overlap.
 */
import { expect, test } from 'vitest'

import { type Rect, rectHolds, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { DEFAULT_TIDY_OPTIONS } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { TidyResult } from '../routing/tidyResult.ts'
import { layersByCategory, tidyContainer } from './tidyContainer.ts'

/**
 * layersByCategory picks its cards by the kind 'component', and hands on the category that sets
 * their row.
 */
const component = (id: string, category: string) => ({
  id,
  kind: 'component',
  name: id,
  parentId: 'shop',
  category,
})
/**
 * The two ends, parted by a space, are also the id of the relation, so that a route can be looked
 * up as 'web api'. An id of an element may therefore hold no space.
 */
const line = (ends: string) => {
  const [sourceId, targetId] = ends.split(' ')
  return { id: ends, type: 'flow', sourceId, targetId, label: 'orders' }
}
const model = {
  elements: [
    { id: 'shop', kind: 'application', name: 'Shop' },
    { id: 'buyer', kind: 'actor', name: 'Buyer' },
    { id: 'bank', kind: 'application', name: 'Bank' },
    component('web', 'Front'),
    component('api', 'Back'),
  ],
  // The last two would make the engine fail if it were told of them.
  relations: ['buyer web', 'web api', 'api bank', 'bank shop', 'shop web', 'api shop'].map(line),
  diagrams: [],
} as unknown as StoredModel

/**
 * Cards get a place but no size; a test that needs one adds it to the node. Members and nodes
 * follow the order of the keys, which later checks on the order of placements build on.
 */
const boardOf = (places: Readonly<Record<string, readonly [number, number]>>): StoredDiagram => ({
  id: 'board',
  kind: 'container',
  name: 'Shop',
  applicationElementId: 'shop',
  members: Object.keys(places).map((id) => ({ id })),
  geometry: { nodes: Object.entries(places).map(([id, [x, y]]) => ({ id, x, y })) },
})
/**
 * The buyer and the bank start between the corner of the shop and its containers, so a layout has
 * to bring them out of the boundary.
 */
const diagram = boardOf({ shop: [0, 0], buyer: [50, 50], web: [100, 200], api: [420, 300], bank: [300, 100] })

/**
 * The fallback of 200 by 130 stands in where a placement has no size. An id without a placement
 * throws here and fails the test.
 */
const rectOf = ({ placements }: TidyResult, id: string): Rect => {
  const { x, y, width = 200, height = 130 } = placements.find((placement) => placement.id === id)!
  return { x, y, width, height }
}

// The cases run both ways through tidyContainer: pinned contents go to boundaryAsLeaf, the others
// to containersInGrid.
test.each([
  { direction: 'hybrid', pinGroupContents: false },
  { direction: 'horizontal', pinGroupContents: false },
  { direction: 'hybrid', pinGroupContents: true },
  { direction: 'vertical', pinGroupContents: true },
] as const)(
  'the boundary holds its containers and nothing else: $direction, pinned $pinGroupContents',
  async ({ direction, pinGroupContents }) => {
    const tidied = await tidyContainer(model, diagram, {
      ...DEFAULT_TIDY_OPTIONS,
      direction,
      pinGroupContents,
    })
    const [boundary, web, api] = ['shop', 'web', 'api'].map((id) => rectOf(tidied, id))
    expect([web, api].every((rect) => rectHolds(boundary!, rect!))).toBe(true)
    expect(['buyer', 'bank'].some((id) => rectsIntersect(boundary!, rectOf(tidied, id)))).toBe(false)
    expect(rectsIntersect(web!, api!)).toBe(false)

    // The buyer only sends, so it comes before the boundary in the direction of flow: above it for
    // 'vertical', left of it otherwise.
    const along = direction === 'vertical' ? 'y' : 'x'
    expect(rectOf(tidied, 'buyer')[along]).toBeLessThan(boundary![along])
    // These are the places the containers start from. One changed coordinate is enough to count as
    // moved.
    const stay = web!.x === 100 && web!.y === 200 && api!.x === 420 && api!.y === 300
    expect(stay).toBe(pinGroupContents)
    // With pinned contents this line has both ends in the boundary and takes no part in the
    // layout, but it still needs a route.
    expect(tidied.edgeRoutes!.map(({ relationId }) => relationId)).toContain('web api')
  },
)

test('more neighbours than a window shows in one column stand in two, and none hides another', async () => {
  const callers = Array.from({ length: 12 }, (_, i) => `caller-${i}`)
  const busy = {
    ...model,
    elements: [...model.elements, ...callers.map((id) => ({ id, kind: 'application', name: id }))],
    relations: callers.map((id) => line(`${id} web`)),
  } as StoredModel
  // All cards start at the same point, so the columns can't come from where the cards stood.
  const places = Object.fromEntries([...callers, 'shop', 'web'].map((id) => [id, [0, 0] as const]))
  const tidied = await tidyContainer(busy, boardOf(places))
  const rects = callers.map((id) => rectOf(tidied, id))
  expect(new Set(rects.map(({ x }) => x)).size).toBe(2)
  // Compares each pair once, as every card is held only against those after it.
  expect(rects.flatMap((one, i) => rects.slice(i + 1).filter((other) => rectsIntersect(one, other)))).toEqual(
    [],
  )
})

test('a label has room between a boundary and what receives from the application as a whole', async () => {
  const relations = [{ ...line('shop bank'), label: 'orders of the day, by hand' }]
  const tidied = await tidyContainer({ ...model, relations } as StoredModel, diagram)
  const [boundary, bank] = [rectOf(tidied, 'shop'), rectOf(tidied, 'bank')]
  // The free space between the right edge of the boundary and the left edge of the bank. Even the
  // widest density spacing, 96, is less than 150.
  expect(bank.x - boundary.x - boundary.width).toBeGreaterThan(150)
})

// A pinned boundary keeps a size that is large enough, but one of 100 by 100 has to grow, as it
// must still hold its containers.
test.each([
  { stands: { width: 1500, height: 900 }, pinGroups: true, stays: true },
  { stands: { width: 1500, height: 900 }, pinGroups: false, stays: false },
  { stands: { width: 100, height: 100 }, pinGroups: true, stays: false },
])('a boundary $stands.width wide, left alone: $pinGroups, keeps its size: $stays', async (row) => {
  const { stands, pinGroups, stays } = row
  const nodes = diagram.geometry!.nodes.map((node) => (node.id === 'shop' ? { ...node, ...stands } : node))
  const board = { ...diagram, geometry: { nodes } }
  const tidied = await tidyContainer(model, board, { ...DEFAULT_TIDY_OPTIONS, pinGroups })
  const boundary = rectOf(tidied, 'shop')
  expect(boundary.width === stands.width && boundary.height === stands.height).toBe(stays)
  expect(['web', 'api'].every((id) => rectHolds(boundary, rectOf(tidied, id)))).toBe(true)
  expect(['buyer', 'bank'].some((id) => rectsIntersect(boundary, rectOf(tidied, id)))).toBe(false)
})

test('an application without containers keeps an open boundary', async () => {
  const tidied = await tidyContainer(model, boardOf({ shop: [0, 0], bank: [10, 10] }))
  // Both cards come back in the order of the diagram, though one is the boundary and the other a
  // neighbour.
  expect(tidied.placements.map(({ id }) => id)).toEqual(['shop', 'bank'])
  expect(rectOf(tidied, 'shop').width).toBeGreaterThanOrEqual(620)
})

// Front and Back get a row each, so web and api end up at the same x, with api 216 lower. The bank
// goes from 540 to 596, while the shop and the buyer stay.
test('containers stand in a row for each category, and what their application would reach steps aside', async () => {
  const before = boardOf({
    shop: [0, 0],
    buyer: [-300, 50],
    web: [200, 200],
    api: [250, 300],
    bank: [540, 100],
  })
  const { placements } = await layersByCategory(model, before)
  expect(placements.map(({ id, x, y }) => [id, x, y])).toEqual([
    ['shop', 0, 0],
    ['buyer', -300, 50],
    ['web', 320, 200],
    ['api', 320, 416],
    ['bank', 596, 100],
  ])
})
