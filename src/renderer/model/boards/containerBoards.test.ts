import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { element, flow, landscape } from '../../../../test/drivers/openBoard.ts'
import { impliedInterfacesOn } from '../elements/impliedInterfaces.ts'
import { wouldCycle } from '../elements/wouldCycle.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { boardsDrawing, hoistedEnd, removeContainerDiagram, seedContainerDiagram } from './containerBoards.ts'

const inside = (id: string, parentId: string) => element(id, 'component', { parentId })
const given = (relations: StoredModel['relations']): StoredModel => ({
  name: 'Sales',
  elements: [
    element('a', 'application', { lifecycleDates: { retired: '2030-01-01' } }),
    element('b', 'application'),
    element('c', 'application'),
    inside('a1', 'a'),
    inside('a2', 'a'),
    inside('b1', 'b'),
    inside('c1', 'c'),
    inside('stray', 'gone'),
  ],
  relations,
  diagrams: [
    landscape('board', { members: [{ id: 'a' }] }),
    landscape('then', { members: [{ id: 'a' }], asOf: '2031-01-01' }),
    { id: 'map', kind: 'map', name: 'map', members: [{ id: 'a' }] },
  ],
})
const between = [
  flow('1', 'a1', 'b1'),
  flow('2', 'b1', 'a2', { label: 'Orders' }),
  flow('3', 'a1', 'a2'),
  flow('4', 'a', 'c'),
  flow('5', 'c', 'a1', { refines: '4' }),
  flow('6', 'a2', 'c'),
]

const SHOWN = [{ sourceId: 'a', targetId: 'b', isBidirectional: true, relations: between.slice(0, 2) }]

test.each([
  { when: 'no line joins the applications', more: [], day: '2026-01-01', shown: SHOWN },
  { when: 'one does', more: [flow('7', 'b', 'a')], day: '2026-01-01', shown: [] },
  {
    when: 'that one is over',
    more: [flow('7', 'b', 'a', { validUntil: '2025-12-31' })],
    day: '2026-01-01',
    shown: SHOWN,
  },
  { when: 'an application is gone', more: [], day: '2030-01-01', shown: [] },
])('lines between containers show an interface, when $when', ({ more, day, shown }) => {
  expect(impliedInterfacesOn(given([...between, ...more]), day)).toEqual(shown)
})

test('the inside of an application goes with its containers, and what they showed stays', () => {
  const elsewhere = flow('7', 'b1', 'c1')
  const model = given([...between, elsewhere])
  const seeded = seedContainerDiagram(model, 'a', { id: 'cd', name: (name) => `Inside ${name}` })!
  expect(seeded.members.map(({ id }) => id)).toEqual(['a', 'a1', 'a2', 'b', 'c'])
  expect(hoistedEnd(new Map(model.elements.map((each) => [each.id, each])), seeded, 'b1')).toBe('b')

  const open = { ...model, diagrams: [...model.diagrams, seeded] }
  const after = toArrays(landsAndReturns(fromArrays(open), removeContainerDiagram(open, 'cd')!))
  expect(after.elements.map(({ id }) => id)).toEqual(['a', 'b', 'c', 'b1', 'c1', 'stray'])
  expect(after.relations).toEqual([
    between[3],
    elsewhere,
    { id: 'interface', type: 'flow', sourceId: 'a', targetId: 'b', label: 'Orders', isBidirectional: true },
  ])
  expect(after.diagrams).toHaveLength(3)

  const bare = { ...open, elements: open.elements.filter(({ kind }) => kind !== 'component') }
  expect(removeContainerDiagram(bare, 'cd')).toEqual({ type: 'diagram.delete', id: 'cd' })
  expect(removeContainerDiagram(open, 'board')).toBeUndefined()
})

test('an element is drawn on the boards of a day on which it is there', () => {
  expect(boardsDrawing(given([]), 'a', '2026-01-01').map(({ id }) => id)).toEqual(['board'])
  expect(boardsDrawing(given([]), 'gone')).toEqual([])
})

test.each([
  { under: 'root', loops: false },
  { under: 'top', loops: true },
  { under: 'leaf', loops: true },
  { under: 'ring', loops: false },
  { under: undefined, loops: false },
])('"top" under $under lies inside itself: $loops', ({ under, loops }) => {
  const elements = [
    element('root', 'platform'),
    element('top', 'platform', { parentId: 'root' }),
    element('leaf', 'platform', { parentId: 'top' }),
    element('ring', 'platform', { parentId: 'other' }),
    element('other', 'platform', { parentId: 'ring' }),
  ]
  expect(wouldCycle(elements, 'top', under)).toBe(loops)
})

test('of two insides of one application, which two people made at once, one can go without the containers', () => {
  const inside = (id: string) =>
    ({ id, kind: 'container', name: id, applicationElementId: 'shop', members: [{ id: 'web' }] }) as const
  const model: StoredModel = {
    name: 'Sales',
    elements: [
      { id: 'shop', kind: 'application', name: 'Shop', lifecycle: 'live' },
      { id: 'web', kind: 'component', name: 'Web', parentId: 'shop', lifecycle: 'live' },
    ],
    relations: [],
    diagrams: [inside('one'), inside('two')],
  }
  expect(removeContainerDiagram(model, 'two')).toEqual({ type: 'diagram.delete', id: 'two' })
})
