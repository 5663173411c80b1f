import { expect, test } from 'vitest'

import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import { element, flow, landscape, openBoard } from '#test/drivers/openBoard.ts'

import { buildNodes } from '../items/buildCards.ts'
import { buildEdges } from '../items/buildLines.ts'
import { inputsToRead } from '../items/inputsToRead.ts'
import { NO_WAYS, waysAroundCards, withWays } from './waysAroundCards.ts'

const ids = ['alpha', 'beta', 'gamma']

interface Column {
  readonly betaAt?: number
  readonly betaGone?: boolean
  readonly gammaAt?: number
  readonly route?: { readonly source: 'auto' | 'manual'; readonly waypoints: { x: number; y: number }[] }
}

/** Three cards one below the other, and a line from the first to the last. */
function column({ betaAt = 400, betaGone, gammaAt = 600, route }: Column = {}) {
  const places = [
    { id: 'alpha', x: 400, y: 200 },
    { id: 'beta', x: betaAt, y: 400 },
    { id: 'gamma', x: 400, y: gammaAt },
  ]
  const { model, diagram } = openBoard({
    elements: ids.map((id) =>
      element(id, 'application', id === 'beta' && betaGone ? { lifecycle: 'retired' } : {}),
    ),
    relations: [flow('long', 'alpha', 'gamma')],
    diagrams: [
      landscape('board', {
        members: ids.map((id) => ({ id })),
        geometry: {
          nodes: places,
          ...(route && { routes: [{ relationId: 'long', waypoints: route.waypoints }] }),
        },
        ...(route && { lines: [{ relationId: 'long', source: route.source }] }),
      }),
    ],
  })
  const inputs = inputsToRead(model, diagram, '2026-11-08')
  return { model, diagram, nodes: buildNodes(inputs), edges: buildEdges(inputs) }
}

const straight = [{ x: 500, y: 380 }]

test.each([
  { line: 'behind a card', board: column(), isLed: true },
  { line: 'with no card in its way', board: column({ betaAt: 900 }), isLed: false },
  { line: 'behind a card that is no longer there', board: column({ betaGone: true }), isLed: false },
  {
    line: 'that the router led before a card came into its way',
    board: column({ route: { source: 'auto', waypoints: straight } }),
    isLed: true,
  },
  {
    line: 'that was drawn behind a card by hand',
    board: column({ route: { source: 'manual', waypoints: straight } }),
    isLed: false,
  },
])('a line $line is led: $isLed', async ({ board, isLed }) => {
  const ways = await waysAroundCards(board, NO_WAYS)
  const { waypoints = [] } = routeFor(withWays(board, ways), 'long') ?? {}
  // The card between them is 200 wide.
  const runsBeside = waypoints.length > 0 && waypoints.every(({ x }) => x < 400 || x > 600)
  expect(runsBeside).toBe(isLed)
})

test('the line from an application to its successor is led around the card between them', async () => {
  const { model, diagram } = column()
  const [alpha, ...others] = model.elements
  const replaced = { ...model, elements: [{ ...alpha!, successorId: 'gamma' }, ...others], relations: [] }
  const drawn = (board = diagram) => {
    const inputs = { ...inputsToRead(replaced, board, '2026-11-08'), showLifecycle: true }
    return { model: replaced, diagram: board, nodes: buildNodes(inputs), edges: buildEdges(inputs) }
  }
  const ways = await waysAroundCards(drawn(), NO_WAYS)
  const [line] = drawn(withWays(drawn(), ways)).edges
  expect(line?.data?.waypoints).not.toEqual([])
})

test('a way that was found stays while it is clear, and follows a card that moves', async () => {
  const found = await waysAroundCards(column(), NO_WAYS)
  expect(await waysAroundCards(column(), found)).toBe(found)
  const lower = column({ gammaAt: 900 })
  expect((await waysAroundCards(lower, found)).get('long')).not.toEqual(found.get('long'))
})
