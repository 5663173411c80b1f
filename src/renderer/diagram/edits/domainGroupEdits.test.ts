import { expect, test } from 'vitest'

import { rectHolds, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { putIntoGroup } from '#renderer/model/boards/putIntoGroup.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import {
  addDomainGroup,
  fileUnderGroupNamed,
  moveDomainGroup,
  removeDomainGroup,
  renameDomainGroup,
  setDomainGroup,
  setDomainGroupBox,
  setDomainGroupColor,
} from './domainGroupEdits.ts'

const box = { x: 300, y: 200, width: 400, height: 300 }
const open = openBoard({
  elements: ['crm', 'shop', 'bank'].map((id) => element(id, 'application')),
  relations: [flow('line', 'crm', 'shop')],
  diagrams: [
    landscape('board', {
      groups: [
        { id: 'sales', name: 'Sales', color: '#112233' },
        { id: 'money', name: 'Money' },
      ],
      members: [{ id: 'crm', group: 'sales' }, { id: 'shop', group: 'sales' }, { id: 'bank' }],
      geometry: {
        nodes: [
          { id: 'crm', x: 310, y: 210 },
          { id: 'shop', x: 310, y: 400 },
        ],
        groups: [{ id: 'sales', ...box }],
        routes: [
          {
            relationId: 'line',
            waypoints: [
              { x: 520, y: 280 },
              { x: 520, y: 470 },
            ],
          },
        ],
      },
    }),
  ],
})
const groupsOf = (edited: ReturnType<typeof after>) => edited.diagram.members.map(({ group }) => group)

test('cards are filed under a group by its name, which is made once and drawn around them', () => {
  const filed = after(open, fileUnderGroupNamed(open, ['crm', 'bank', 'gone'], ' Back office '))
  expect(filed.diagram.groups?.at(-1)).toEqual({ id: 'back-office', name: 'Back office' })
  const crm = { x: 310, y: 210, width: 200, height: 130 }
  expect(rectHolds(filed.diagram.geometry!.groups!.at(-1)!, crm)).toBe(true)
  expect(groupsOf(filed)).toEqual(['back-office', 'sales', 'back-office'])

  const again = after(filed, fileUnderGroupNamed(filed, ['shop'], 'Back office'))
  expect(again.diagram.groups).toHaveLength(3)
  expect(groupsOf(after(again, fileUnderGroupNamed(again, ['shop'])))).toEqual([
    'back-office',
    undefined,
    'back-office',
  ])
  expect(fileUnderGroupNamed(open, ['gone'], 'Nobody')).toBeUndefined()
})

test('the landscape grows around a new group that reaches past it', () => {
  const group = { id: 'new', name: 'New' }
  const widthWith = (x: number) =>
    after(open, addDomainGroup(open, group, { ...box, x })).diagram.geometry?.canvas?.width
  expect(widthWith(box.x)).toBeUndefined()
  expect(widthWith(1600)).toBeGreaterThan(1600 + box.width)
})

test('a card that joins a group hides no other, and a full group grows around it over nothing else', () => {
  const joinedAmong = (...others: readonly (readonly [x: number, y: number])[]) => {
    const nodes = others.map(([x, y], at) => ({ id: `card-${at}`, x, y }))
    const board = openBoard({
      elements: ['new', ...nodes.map(({ id }) => id)].map((id) => element(id, 'application')),
      diagrams: [
        landscape('board', {
          groups: [{ id: 'sales', name: 'Sales' }],
          members: ['new', ...nodes.map(({ id }) => id)].map((id) => ({ id })),
          geometry: { nodes: [{ id: 'new', x: 1000, y: 800 }, ...nodes], groups: [{ id: 'sales', ...box }] },
        }),
      ],
    })
    const { geometry } = after(board, setDomainGroup(board, 'new', 'sales')).diagram
    const { x, y } = geometry!.nodes.find(({ id }) => id === 'new')!
    return { at: [x, y], size: [geometry!.groups![0]!.width, geometry!.groups![0]!.height] }
  }
  expect(joinedAmong()).toEqual({ at: [324, 236], size: [400, 300] })
  expect(joinedAmong([324, 236])).toEqual({ at: [324, 382], size: [400, 336] })
  expect(joinedAmong([328, 240]).at).toEqual([328, 386])
  expect(joinedAmong([324, 236], [324, 520])).toEqual({ at: [542, 236], size: [466, 300] })
  // With no room around it, it grows over nothing.
  expect(joinedAmong([324, 236], [324, 520], [750, 236]).size).toEqual([400, 300])
})

test('a line drawn by hand follows both the card that joins a full group and one that makes way below', () => {
  const bends = [465, 985].map((y) => ({ x: 1300, y }))
  const drawn = openBoard({
    elements: ['crm', 'desk'].map((id) => element(id, 'application')),
    relations: [flow('line', 'crm', 'desk')],
    diagrams: [
      landscape('board', {
        groups: [{ id: 'sales', name: 'Sales' }],
        members: [{ id: 'crm' }, { id: 'desk', zone: 'management' }],
        geometry: {
          nodes: [
            { id: 'crm', x: 900, y: 400 },
            { id: 'desk', x: 1000, y: 930 },
          ],
          groups: [{ id: 'sales', ...box }],
          routes: [{ relationId: 'line', waypoints: bends }],
        },
      }),
    ],
  })
  const joins = { id: 'crm', x: 324, y: 800, zone: 'landscape', group: 'sales' } as const
  const { geometry } = after(drawn, { commands: putIntoGroup(drawn, 'sales', [joins]) }).diagram
  const shift = geometry!.nodes.find(({ id }) => id === 'desk')!.y - 930
  expect(shift).toBeGreaterThan(0)
  expect(geometry?.routes?.[0]?.waypoints.map(({ y }) => y)).toEqual([865, 985 + shift])
})

test('a new group takes the cards that it is drawn around, and then those that come to lie in it', () => {
  const { diagram } = after(open, addDomainGroup(open, { id: 'new', name: 'New' }, box, ['bank', 'crm']))
  expect(diagram.geometry?.groups).toContainEqual({ id: 'new', ...box })
  expect(diagram.members.map(({ group }) => group)).toEqual(['new', 'sales', 'new'])

  const loose = after(open, removeDomainGroup(open, 'sales'))
  const drawn = after(loose, addDomainGroup(loose, { id: 'new', name: 'New' }, box))
  expect(groupsOf(drawn)).toEqual(['new', 'new', undefined])
  const smaller = after(drawn, setDomainGroupBox(drawn, 'new', { ...box, height: 200 }))
  expect(groupsOf(smaller)).toEqual(['new', undefined, undefined])
  expect(groupsOf(after(smaller, setDomainGroupBox(smaller, 'new', box)))).toEqual(['new', 'new', undefined])
  expect(groupsOf(after(smaller, moveDomainGroup(smaller, 'new', 0, 150)))).toEqual(['new', 'new', undefined])
})

test('cards that are filed under a group on the board move into it, beside one another', () => {
  const filed = after(open, fileUnderGroupNamed(open, ['bank', 'crm'], 'Sales'))
  const [crm, shop, bank] = placedNodes(filed.diagram).map((card) => ({ ...card, width: 200, height: 130 }))
  expect(crm).toMatchObject({ x: 310, y: 210 })
  expect([crm, shop].some((card) => rectsIntersect(card!, bank!))).toBe(false)
  expect(rectHolds(filed.diagram.geometry!.groups![0]!, bank!)).toBe(true)
})

test('a group that moves takes its cards and their lines along', () => {
  const { geometry } = after(open, moveDomainGroup(open, 'sales', 10, 20)).diagram
  expect(geometry?.groups).toEqual([{ id: 'sales', ...box, x: 310, y: 220 }])
  expect(geometry?.nodes).toEqual([
    { id: 'crm', x: 320, y: 230 },
    { id: 'shop', x: 320, y: 420 },
  ])
  expect(geometry?.routes?.[0]?.waypoints.map(({ y }) => y)).toEqual([300, 490])
  expect(moveDomainGroup(open, 'sales', 0, 0)).toBeUndefined()
})

test('a group is renamed unless another has the name, and loses its colour', () => {
  expect(after(open, renameDomainGroup(open, 'sales', ' Selling ')).diagram.groups?.[0]?.name).toBe('Selling')
  for (const name of ['Money', 'Sales', ' ']) expect(renameDomainGroup(open, 'sales', name)).toBeUndefined()
  expect(after(open, setDomainGroupColor(open, 'sales')).diagram.groups?.[0]).toEqual({
    id: 'sales',
    name: 'Sales',
  })
})

test('the cards of a group that goes stay', () => {
  const gone = after(open, removeDomainGroup(open, 'sales'))
  expect(gone.diagram.groups).toEqual([{ id: 'money', name: 'Money' }])
  expect(groupsOf(gone)).toEqual([undefined, undefined, undefined])
})
