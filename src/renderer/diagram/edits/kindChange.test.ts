/*
 * Checks when an element may change its kind and what then happens to its card and lines. The
 * first board holds one element for each ground of refusal, plus cards in three different bands,
 * and the refusals and band moves both read from it. The last test builds a board of its own,
 * because it needs a line with stored bends.
 */
import { expect, test } from 'vitest'

import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import { canChangeKind, changeableKinds, changeElementKind } from './kindChange.ts'

/**
 * The tool stands in the management band and people in the actors band, although both bands are
 * unusual for what they become or are. The diagram inside makes shop the subject of a container
 * view, and web makes crm a parent.
 */
const open = openBoard({
  elements: [
    element('crm', 'application'),
    element('web', 'component', { parentId: 'crm' }),
    element('shop', 'application'),
    element('tool', 'platform'),
    element('people', 'application'),
    element('elsewhere', 'application'),
  ],
  diagrams: [
    landscape('board', {
      members: [
        { id: 'crm' },
        { id: 'web' },
        { id: 'shop' },
        { id: 'tool', zone: 'management' },
        { id: 'people', zone: 'actors' },
      ],
      geometry: {
        nodes: [
          { id: 'crm', x: 500, y: 745 },
          { id: 'tool', x: 500, y: 900 },
          { id: 'people', x: 40, y: 40 },
        ],
      },
    }),
    landscape('inside', { kind: 'container', applicationElementId: 'shop' }),
  ],
})
const { model, diagram } = open

// The first two rows differ in cause but not in answer: nobody is no element at all, while
// elsewhere is one without a card on this board.
test.each([
  ['nobody', 'actor', 'kindChange.notOnThisDiagram'],
  ['elsewhere', 'actor', 'kindChange.notOnThisDiagram'],
  ['tool', 'platform', 'kindChange.sameKind'],
  ['tool', 'component', 'kindChange.notAllowedHere'],
  ['shop', 'platform', 'kindChange.hasContainerDiagram'],
  ['crm', 'platform', 'kindChange.hasComponents'],
  ['web', 'actor', 'kindChange.hasParent'],
] as const)('%s cannot become %s: %s', (id, kind, reason) => {
  expect(canChangeKind(model, diagram, id, kind)).toEqual({ ok: false, reason })
  // The edit has to refuse whatever the check refuses, as it can be called without asking first.
  expect(changeElementKind(open, id, kind)).toBeUndefined()
})

test('a card stays in the landscape and in its home band, and leaves any other for a free spot at home', () => {
  // Its own kind, platform, is missing because a change to the same kind is refused.
  expect(changeableKinds(model, diagram, 'tool')).toEqual(['application', 'actor', 'buildingBlock'])

  const person = after(open, changeElementKind(open, 'people', 'actor'))
  // The actors band is home to an actor, so the card keeps its exact position.
  expect(placedNode(person.diagram, 'people')).toEqual({ id: 'people', zone: 'actors', x: 40, y: 40 })

  const home = after(open, changeElementKind(open, 'tool', 'application')).diagram
  // Both cards have x 500, and crm stands low in the landscape, so the tool coming up from below
  // must not end on top of it.
  const [moved, crm] = ['tool', 'crm'].map((id) => placementRect('application', placedNode(home, id)!))
  expect(placedNode(home, 'tool')?.zone).toBe('landscape')
  expect(rectsIntersect(moved!, crm!)).toBe(false)
  expect(rectsIntersect(moved!, zoneRect('management', {}))).toBe(false)
})

test('a line still meets a card that becomes smaller with its kind', () => {
  const waypoints = [600, 640].map((x) => ({ x, y: 500 }))
  const level = openBoard({
    elements: [element('desk', 'application'), element('shop', 'application')],
    relations: [flow('orders', 'desk', 'shop')],
    diagrams: [
      landscape('board', {
        members: [{ id: 'desk' }, { id: 'shop' }],
        lines: [{ relationId: 'orders', source: 'manual' }],
        geometry: {
          nodes: ['desk', 'shop'].map((id, at) => ({ id, x: 300 + 400 * at, y: 400 })),
          routes: [{ relationId: 'orders', waypoints }],
        },
      }),
    ],
  })
  const smaller = after(level, changeElementKind(level, 'desk', 'actor'))
  // At y 500 the line would miss the smaller card. It now starts level with the card at y 428 and
  // runs down x 600 to the first stored bend; both stored bends stay.
  expect(edgeRoutesOf(smaller.diagram)[0]?.waypoints).toEqual([{ x: 600, y: 428 }, ...waypoints])
})
