import { expect, test } from 'vitest'

import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { legAxis } from '#renderer/geometry/segments.ts'
import { diagramWithRoutes, routeFor } from '#renderer/model/kinds/boardRoutes.ts'

import { element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import { carriedRoutes } from './carriedRoutes.ts'

const boardAt = (crm: readonly [number, number], shop: readonly [number, number]) =>
  landscape('board', {
    members: [{ id: 'crm' }, { id: 'shop' }],
    geometry: {
      nodes: [
        { id: 'crm', x: crm[0], y: crm[1], width: 200, height: 100 },
        { id: 'shop', x: shop[0], y: shop[1], width: 200, height: 100 },
      ],
    },
  })
const { model } = openBoard({
  elements: [element('crm', 'application'), element('shop', 'application')],
  relations: [flow('line', 'crm', 'shop')],
})
const routesBefore = [
  {
    relationId: 'line',
    source: 'manual',
    waypoints: [
      { x: 600, y: 250 },
      { x: 600, y: 550 },
    ],
  },
] as const
const before = diagramWithRoutes(boardAt([300, 200], [800, 500]), routesBefore)

test.each([
  {
    cards: 'stay',
    crm: [300, 200],
    shop: [800, 500],
    bends: [
      [600, 250],
      [600, 550],
    ],
  },
  {
    cards: 'go the same way',
    crm: [340, 300],
    shop: [840, 600],
    bends: [
      [640, 350],
      [640, 650],
    ],
  },
  {
    cards: 'come nearer',
    crm: [300, 200],
    shop: [700, 400],
    bends: [
      [550, 250],
      [550, 450],
    ],
  },
  {
    cards: 'change sides',
    crm: [900, 200],
    shop: [300, 500],
    bends: [
      [650, 250],
      [650, 550],
    ],
  },
  { cards: 'leave no room for its bends', crm: [300, 200], shop: [520, 200], bends: undefined },
] as const)('a line drawn by hand goes along where its cards $cards', ({ crm, shop, bends }) => {
  const { diagram, kept } = carriedRoutes(model, before, boardAt(crm, shop), new Set(['line']))
  const drawn = kept.has('line') ? routeFor(diagram, 'line')?.waypoints.map(({ x, y }) => [x, y]) : undefined
  expect(drawn).toEqual(bends)
})

test('a line that was drawn straight does not slant where its cards are no longer level', () => {
  const straight = [{ relationId: 'line', source: 'manual', waypoints: [{ x: 650, y: 250 }] }] as const
  const level = diagramWithRoutes(boardAt([300, 200], [800, 200]), straight)
  const after = boardAt([300, 200], [800, 500])
  const { diagram, kept } = carriedRoutes(model, level, after, new Set(['line']))
  const [crm, shop] = after.geometry!.nodes.map(({ x, y }) => ({ x, y, width: 200, height: 100 }))
  const drawn = drawnPolyline(routeFor(diagram, 'line')!.waypoints, crm!, shop!)
  expect([...kept]).toEqual(['line'])
  expect(drawn.slice(1).map((to, i) => legAxis(drawn[i]!, to))).not.toContain('diagonal')
})

test('a line drawn by hand is led anew where a layout puts another card on its way', () => {
  const withBank = (y: number) => {
    const board = boardAt([300, 200], [800, 500])
    const bank = { id: 'bank', x: 550, y, width: 100, height: 100 }
    return {
      ...board,
      members: [...board.members, { id: 'bank' }],
      geometry: { nodes: [...board.geometry!.nodes, bank] },
    }
  }
  const banked = { ...model, elements: [...model.elements, element('bank', 'application')] }
  const drawn = diagramWithRoutes(withBank(900), routesBefore)
  const keptWith = (y: number) => [...carriedRoutes(banked, drawn, withBank(y), new Set(['line'])).kept]
  expect([keptWith(800), keptWith(350)]).toEqual([['line'], []])
})
