import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { transaction } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { diagramWithLivePlacements } from '../kinds/placements.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'
import { clearPlaces, duplicateDiagram } from './duplicateBoard.ts'
import { type CardSeed, type FigureOf, seedPlacement, slotObstaclesOn } from './seedPlacement.ts'

const land = {
  id: 'land',
  kind: 'layer7',
  name: 'Landscape',
  members: [{ id: 'crm' }, { id: 'clerk', zone: 'actors' }, { id: 'unplaced' }],
  groups: [{ id: 'sales', name: 'Sales' }],
  geometry: {
    nodes: [
      { id: 'crm', x: 278, y: 178 },
      { id: 'clerk', x: 28, y: 28 },
    ],
    groups: [{ id: 'sales', x: 250, y: 150, width: 300, height: 200 }],
    routes: [{ relationId: 'uses', waypoints: [{ x: 600, y: 56 }] }],
    needsLayout: true,
  },
} as const satisfies StoredDiagram
const container = {
  ...land,
  kind: 'container',
  applicationElementId: 'crm',
  geometry: { nodes: [{ id: 'clerk', x: 560, y: 80 }] },
} as const satisfies StoredDiagram

test.each<{
  what: string
  seed: CardSeed
  diagram: StoredDiagram
  figureOf?: FigureOf
  placement: object
}>([
  {
    what: 'An actor joins the others in their band',
    seed: { kind: 'actor' },
    diagram: land,
    placement: { zone: 'actors', x: 196, y: 40 },
  },
  {
    what: 'A card lands where it was put',
    seed: { kind: 'application', zone: 'management', group: 'sales', position: { x: 1, y: 2 } },
    diagram: land,
    placement: { zone: 'management', group: 'sales', x: 1, y: 2 },
  },
  {
    what: 'A component of an application takes the next place that no box covers',
    seed: { kind: 'component' },
    diagram: { ...container, members: container.members.slice(0, 2) },
    placement: { x: 80, y: 248 },
  },
  {
    what: 'The first component stands at the top, however many applications are around it',
    seed: { kind: 'component' },
    diagram: { ...container, members: container.members.slice(0, 2) },
    figureOf: () => 'application',
    placement: { x: 80, y: 80 },
  },
])('$what', ({ seed, diagram, figureOf, placement }) => {
  expect(seedPlacement(seed, diagram, 'new', figureOf)).toStrictEqual({ id: 'new', ...placement })
})

test('a new card keeps clear of the lines of the board and the edges of its groups', () => {
  const relations = [
    { id: 'uses', type: 'uses', sourceId: 'clerk', targetId: 'crm' },
    { id: 'lost', type: 'uses', sourceId: 'clerk', targetId: 'nobody' },
  ] as const
  const figureOf = (id: string) => (id === 'clerk' ? 'actor' : id === 'crm' ? 'application' : undefined)
  expect(slotObstaclesOn(land, relations, figureOf, [[{ x: 1, y: 1 }]])).toEqual({
    lines: [
      [
        { x: 103, y: 56 },
        { x: 600, y: 56 },
        { x: 378, y: 243 },
      ],
      [{ x: 1, y: 1 }],
    ],
    groups: land.geometry.groups,
  })
})

test('a drag moves the cards that have a place, and only those', () => {
  const moved = diagramWithLivePlacements(land, [
    { id: 'crm', x: 1, y: 2 },
    { id: 'unplaced', x: 3, y: 4 },
  ])
  expect(moved.geometry?.nodes).toEqual([{ id: 'crm', x: 1, y: 2 }, land.geometry.nodes[1]])
  expect(moved.geometry?.nodes[1]).toBe(land.geometry.nodes[1])
  expect(diagramWithLivePlacements(land, [{ id: 'crm', x: 278, y: 178 }])).toBe(land)
})

const element = (id: string) => ({ id, kind: 'application', name: id, lifecycle: 'live' }) as const
const model = fromArrays({
  name: 'Sales',
  elements: ['crm', 'clerk', 'unplaced'].map(element),
  relations: [{ id: 'uses', type: 'uses', sourceId: 'clerk', targetId: 'crm' }],
  diagrams: [land, { ...container, id: 'last' }],
})

test('a copy of a view lands right after it, laid out as it is', () => {
  const copy = duplicateDiagram(model, 'land', 'copy', (name) => `${name} (copy)`)
  const { needsLayout: _needsLayout, ...geometry } = land.geometry
  expect(toArrays(landsAndReturns(model, copy!)).diagrams.map(({ id }) => id)).toEqual([
    'land',
    'copy',
    'last',
  ])
  expect(toArrays(landsAndReturns(model, copy!)).diagrams[1]).toEqual({
    ...land,
    id: 'copy',
    name: 'Landscape (copy)',
    geometry,
  })
  expect(duplicateDiagram(model, 'gone', 'copy', String)).toBeUndefined()

  const waiting = fromArrays({
    ...toArrays(model),
    diagrams: [{ ...land, geometry: { nodes: [], needsLayout: true } }],
  })
  expect(duplicateDiagram(waiting, 'land', 'copy', String)).toMatchObject({ diagram: { needsLayout: true } })
})

test('clearing the places of a view leaves its members', () => {
  const cleared = landsAndReturns(model, transaction(clearPlaces(model, 'land'))).diagrams.get('land')
  expect(cleared).toMatchObject({
    nodes: new Map(),
    boxes: new Map(),
    order: { members: ['crm', 'clerk', 'unplaced'] },
  })
  expect(clearPlaces(model, 'gone')).toEqual([])
})
