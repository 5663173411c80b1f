/*
 * Checks how the answer of a layout is written onto a board, both at once and after the board has
 * changed in the meantime. The shared board has three lines between the same two cards, which
 * differ in what is stored besides their bends: nothing, a fixed side, or just the source. The
 * late cases pass the diagram from the start of the layout as a third argument, against which
 * later changes are told apart.
 */
import { expect, test } from 'vitest'

import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { tidyCommands } from './layoutResult.ts'

const bend = (x: number) => [{ x, y: 10 }]
const open = openBoard({
  elements: ['a', 'b'].map((id) => element(id, 'application')),
  relations: ['drawn', 'sided', 'led'].map((id) => flow(id, 'a', 'b')),
  diagrams: [
    landscape('board', {
      members: [{ id: 'a' }, { id: 'b' }],
      lines: [
        { relationId: 'sided', source: 'auto', sourceSide: 'top' },
        { relationId: 'led', source: 'auto' },
      ],
      geometry: {
        nodes: [{ id: 'a', x: 1, y: 1 }],
        needsLayout: true,
        routes: ['drawn', 'sided', 'led'].map((relationId) => ({ relationId, waypoints: bend(1) })),
      },
    }),
  ],
})
const placements = [{ id: 'a', x: 5, y: 5 }]
const sheet = { canvas: { width: 1000, height: 600 }, zones: { actors: { size: 90 } } }
const [drawn, sided, led] = ['drawn', 'sided', 'led'].map((relationId) =>
  edgeRoutesOf(open.diagram).find((route) => route.relationId === relationId),
)
/**
 * Clearing takes the bends but keeps the fixed side, so this route stays on the board. The other
 * two have nothing left once their bends are gone, and vanish.
 */
const bareSide = { relationId: 'sided', waypoints: [], source: 'auto', sourceSide: 'top' }
const routed = { relationId: 'led', waypoints: bend(9), source: 'auto' } as const

// No answer and a failed one are told apart: without routes the lines are cleared, but with a
// routing error they stay. In a partial answer, an empty route clears its line, as for drawn,
// while a line that is not mentioned, as sided, is left alone.
test.each<{ what: string; result: TidyResult; routes: readonly unknown[] }>([
  { what: 'clears all lines when it led none', result: { placements }, routes: [bareSide] },
  {
    what: 'keeps all lines when it could not lead them',
    result: { placements, routingError: new Error('no room') },
    routes: [drawn, sided, led],
  },
  {
    what: 'leads those it answers and clears the others',
    result: { placements, edgeRoutes: [routed] },
    routes: [bareSide, routed],
  },
  {
    what: 'leaves alone what a part of the board does not touch',
    result: { placements, edgeRoutes: [routed, { relationId: 'drawn', waypoints: [] }], partial: true },
    routes: [sided, routed],
  },
])('a layout $what', ({ result, routes }) => {
  const { diagram } = after(open, { commands: tidyCommands(open.diagram, { ...result, ...sheet }) })
  expect(edgeRoutesOf(diagram)).toHaveLength(routes.length)
  // The order of the routes is of no account, so the length above makes sure that there are no
  // extra ones.
  expect(edgeRoutesOf(diagram)).toEqual(expect.arrayContaining([...routes]))
  expect(diagram.geometry?.nodes).toContainEqual({ id: 'a', x: 5, y: 5 })
  // A full layout removes the flag, and partial is then undefined as well. A partial one leaves
  // the flag at true, which is also the value of partial.
  expect(diagram.geometry?.needsLayout).toBe(result.partial)
  expect(diagram.geometry).toMatchObject(sheet)
})

test('a layout that ends late leaves what was done to the board since', () => {
  // While the layout ran, b left the board and led was drawn by hand.
  const since = after(open, {
    commands: [
      { type: 'member.remove', diagramId: 'board', elementIds: ['b'] },
      { type: 'route.set', diagramId: 'board', routes: [{ ...led, source: 'manual', waypoints: bend(3) }] },
    ],
  })
  // The answer still knows b and a way for led, both out of date by now.
  const result = { placements: [...placements, { id: 'b', x: 7, y: 7 }], edgeRoutes: [routed] }
  const { diagram } = after(since, { commands: tidyCommands(since.diagram, result, open.diagram) })
  expect(diagram.members).toEqual([{ id: 'a' }])
  expect(diagram.geometry?.nodes).toContainEqual({ id: 'a', x: 5, y: 5 })
  // The bend at 3 drawn by hand wins over the one at 9 in the answer.
  expect(edgeRoutesOf(diagram)).toContainEqual({ relationId: 'led', source: 'manual', waypoints: bend(3) })
})

test('a layout that ends late leaves cards and groups where they were put since', () => {
  const box = { width: 300, height: 300 }
  const begun = after(open, {
    commands: [
      { type: 'group.set', diagramId: 'board', groups: [{ id: 'g', name: 'G' }] },
      { type: 'box.set', diagramId: 'board', boxes: [{ id: 'g', x: 0, y: 0, ...box }] },
    ],
  })
  // Every card and group in the answer has changed since: a was filed into the group without being
  // moved, b was placed, and the box went from 0 to 20.
  const since = after(begun, {
    commands: [
      { type: 'member.set', diagramId: 'board', members: [{ id: 'a', group: 'g' }] },
      { type: 'node.set', diagramId: 'board', nodes: [{ id: 'b', x: 40, y: 40 }] },
      { type: 'box.set', diagramId: 'board', boxes: [{ id: 'g', x: 20, y: 20, ...box }] },
    ],
  })
  const result = {
    placements: [...placements, { id: 'b', x: 7, y: 7 }],
    domainGroups: [{ id: 'g', x: 500, y: 500, ...box }],
    partial: true,
    edgeRoutes: [],
  } as const
  // Filing alone is enough to hold a card back. With no routes in a partial answer no line is
  // cleared either, so not a single command is left.
  expect(tidyCommands(since.diagram, result, begun.diagram)).toEqual([])
})
