import { expect, test } from 'vitest'

import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { boundaryRect, isSubject } from '../boards/applicationBoundary.ts'
import { transaction } from '../commands/command.ts'
import type { Element } from '../kinds/element.ts'
import { placedNodes } from '../kinds/placements.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { type Replacement, replacementCommands } from './replacementCommands.ts'

const application = (id: string, more: Partial<Element> = {}): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  ...more,
})
const board = (id: string, x: number) => ({
  id,
  kind: 'layer7' as const,
  name: id,
  members: [{ id: 'old', zone: 'landscape' as const }],
  geometry: { nodes: [{ id: 'old', x, y: 200, width: 300 }] },
})
const stored: StoredModel = {
  name: '',
  elements: [
    application('old', { category: 'sales' }),
    application('side'),
    application('ready', { lifecycleDates: { live: '2020-01-01' } }),
    application('kept elsewhere', { ref: 'it' }),
  ],
  relations: [],
  diagrams: [board('one', 300), board('two', 400)],
}

const replaced = (said: Partial<Replacement>, model = stored) => {
  const words = {
    planTitle: 'Replace',
    tapLabel: 'tap',
    shadowMilestone: 'S',
    cutoverMilestone: 'C',
    body: '',
  }
  const request: Replacement = {
    from: [
      { elementId: 'old', role: 'retires' },
      { elementId: 'side', role: 'changes' },
      { elementId: 'gone', role: 'retires' },
    ],
    to: { name: 'New' },
    shadowFrom: '2025-06-01',
    cutover: '2025-09-01',
    words,
    ...said,
  }
  let lines = 0
  const ids = { element: () => 'new', connection: () => `tap ${(lines += 1)}`, transition: 'plan' }
  const { commands } = replacementCommands(model, request, ids, 7)
  return toArrays(landsAndReturns(fromArrays(model), transaction(commands)))
}

test('a new application takes over beside the old ones, by a plan with its days', () => {
  const { elements, relations, diagrams, transitions } = replaced({})
  expect(elements.find(({ id }) => id === 'old')).toMatchObject({
    lifecycleDates: { retiring: '2025-06-01', retired: '2025-09-01' },
    successorId: 'new',
  })
  expect(elements.find(({ id }) => id === 'side')).toEqual(stored.elements[1])
  expect(elements.at(-1)).toMatchObject({ name: 'New', category: 'sales', lifecycle: 'planned' })
  expect(diagrams.map(({ geometry }) => geometry?.nodes.at(-1))).toEqual([
    { id: 'new', x: 640, y: 200 },
    { id: 'new', x: 740, y: 200 },
  ])
  expect(relations.map(({ sourceId, targetId, validUntil }) => [sourceId, targetId, validUntil])).toEqual([
    ['old', 'new', '2025-08-31'],
    ['side', 'new', '2025-08-31'],
  ])
  expect(transitions).toMatchObject([
    {
      number: 7,
      elements: [
        { elementId: 'old', role: 'retires' },
        { elementId: 'side', role: 'changes' },
        { elementId: 'new', role: 'introduces' },
      ],
    },
  ])
})

test('the card of a successor hides no other', () => {
  const [one] = stored.diagrams
  const cards = (x: number, y: number) => [
    { id: 'old', x, y },
    { id: 'side', x: x + 250, y },
  ]
  const landscape = {
    ...one!,
    members: [...one!.members, { id: 'side', zone: 'landscape' as const }],
    geometry: { nodes: cards(600, 400) },
  }
  const container = {
    id: 'two',
    kind: 'container' as const,
    name: '',
    applicationElementId: 'old',
    members: [{ id: 'old' }, { id: 'side' }],
    geometry: { nodes: cards(0, 0).map((card) => (card.id === 'side' ? { ...card, x: 600 } : card)) },
  }
  // Laid out by Tidy, a landscape has no gap as wide as a card.
  const crowd = [280, 530, 780, 1030].flatMap((left) =>
    [190, 320, 450, 580].map((top) => ({ x: left, y: top })),
  )
  const crowded = (id: string, group?: string) => {
    const nodes = crowd.map((spot, at) => ({ id: at === 0 ? 'old' : `in the way ${at}`, ...spot }))
    return {
      ...one!,
      id,
      members: nodes.map((card, at) => ({
        id: card.id,
        zone: 'landscape' as const,
        ...(group !== undefined && at < 4 && { group }),
      })),
      ...(group !== undefined && { groups: [{ id: group, name: group }] }),
      geometry: {
        nodes,
        groups: group === undefined ? [] : [{ id: group, x: 260, y: 160, width: 250, height: 540 }],
      },
    }
  }
  const { diagrams, elements } = replaced(
    {},
    {
      ...stored,
      elements: [...stored.elements, ...crowd.map((_, at) => application(`in the way ${at}`))],
      diagrams: [landscape, container, crowded('full'), crowded('grouped', 'sales')],
    },
  )
  expect(diagrams.at(-1)?.members.at(-1)).toMatchObject({ id: 'new', group: 'sales' })
  const byId = new Map(elements.map((element) => [element.id, element]))
  for (const diagram of diagrams) {
    const rects = placedNodes(diagram).map((card) =>
      isSubject(diagram, card.id)
        ? boundaryRect(diagram, byId)
        : placementRect(nodeFigure(byId.get(card.id)!, card.zone), card),
    )
    const successor = rects.at(-1)!
    expect(rects.slice(0, -1).filter((rect) => rectsIntersect(rect, successor))).toEqual([])
  }
})

test.each(['ready', 'kept elsewhere'])('an application that is %s keeps its own dates', (elementId) => {
  const { elements, transitions } = replaced({ to: { elementId } })
  const held = stored.elements.find(({ id }) => id === elementId)
  expect(elements.find(({ id }) => id === elementId)).toEqual(held)
  expect(transitions).toHaveLength(1)
})

test.each([
  { dates: undefined, kept: { retired: '2025-09-01' } },
  {
    dates: { retiring: '2024-01-01', retired: '2025-01-01' },
    kept: { retiring: '2024-01-01', retired: '2025-09-01' },
  },
])('an application that is phased out already, with $dates, is not live again', ({ dates, kept }) => {
  const old = application('old', { lifecycle: 'retiring', ...(dates && { lifecycleDates: dates }) })
  const { elements } = replaced({}, { ...stored, elements: [old, ...stored.elements.slice(1)] })
  expect(elements[0]?.lifecycleDates).toEqual(kept)
})

test('a replacement within one day has no time to run side by side', () => {
  expect(replaced({ cutover: '2025-06-01' }).relations).toEqual([])
})
