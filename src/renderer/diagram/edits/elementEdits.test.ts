/*
 * Runs element edits against small boards and reads the model and diagram that result, rather than
 * the commands themselves, except for edits of many, where the number of commands is what counts.
 * Three boards share the same two elements: a landscape that keeps cards, a container view about
 * crm, and a technology view. Edits return new state, so the boards can be shared between tests
 * and one result can serve as the start of the next.
 */
import { expect, test } from 'vitest'

import { placedNode } from '#renderer/model/kinds/placements.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import { addElement, type ElementSeed, updateElements } from './elementEdits.ts'

/**
 * Hands the key back as the text, so a default name shows up in the results as its key.
 */
const t = (key: string) => key

const elements = [element('crm', 'application'), element('mail', 'application', { ref: 'it' })]
const onLandscape = openBoard({
  elements,
  diagrams: [
    landscape('board', { members: [{ id: 'crm' }], geometry: { nodes: [{ id: 'crm', x: 300, y: 200 }] } }),
  ],
})
const onContainers = openBoard({
  elements,
  diagrams: [landscape('board', { kind: 'container', applicationElementId: 'crm' })],
})
const onTechnology = openBoard({ elements, diagrams: [{ ...landscape('board'), kind: 'technology' }] })

test('a new element gets a name, a card in its band, a line from where it was asked for, and is selected', () => {
  // The name is blank but not missing: it is trimmed to nothing and has to give way to the default
  // name.
  const edit = addElement(onLandscape, { kind: 'actor', name: '  ', connectFrom: 'crm' }, t)
  const { model, diagram } = after(onLandscape, edit)
  const actor = model.elements.at(-1)!

  expect(actor).toMatchObject({ kind: 'actor', name: 'newName.actor', isManaged: false })
  expect(placedNode(diagram, actor.id)).toMatchObject({ zone: 'actors' })
  expect(model.relations).toMatchObject([{ type: 'flow', sourceId: 'crm', targetId: actor.id }])
  expect(edit?.selection?.elementIds).toEqual([actor.id])
})

test('a new card lies whole in the group or the band in which it is put down, and hides no other', () => {
  const groups = [{ id: 'sales', name: 'Sales' }]
  const boxes = [{ id: 'sales', x: 300, y: 200, width: 420, height: 280 }]
  const board = openBoard({
    diagrams: [landscape('board', { groups, geometry: { nodes: [], groups: boxes } })],
  })
  // Returns the board after the edit as well, so that a second card can be put down beside the
  // first.
  const putAt = (x: number, y: number, place: Pick<ElementSeed, 'group' | 'zone'>, on = board) => {
    const edit = addElement(on, { kind: 'application', name: 'CRM', position: { x, y }, ...place }, t)
    const next = after(on, edit)
    return { ...placedNode(next.diagram, edit!.selection!.elementIds[0]!), next }
  }
  // The group ends at x 300 + 420 = 720. A card 200 wide with 24 to spare therefore starts at 496
  // at the latest, and y 210 is pushed down to 236.
  expect(putAt(700, 210, { zone: 'landscape', group: 'sales' })).toMatchObject({ x: 496, y: 236 })
  expect(putAt(400, 300, { zone: 'landscape', group: 'sales' })).toMatchObject({ x: 400, y: 300 })
  expect(putAt(1400, 500, { zone: 'landscape' })).toMatchObject({ x: 1202, y: 500 })
  expect(putAt(1600, 500, { zone: 'externalSystems' })).toMatchObject({ x: 1492, y: 500 })

  const inGroup = { zone: 'landscape', group: 'sales' } as const
  // The first card covers x 324 to 524, so one asked for at 480 would hide part of it. It goes to
  // 542 instead, 18 past the first.
  const beside = putAt(480, 300, inGroup, putAt(324, 236, inGroup).next)
  expect(beside).toMatchObject({ x: 542, y: 236, group: 'sales' })
  // The group grows to hold the second card: 542 + 200 + 24 = 766, which is 466 from its left edge
  // at 300.
  expect(beside.next.diagram.geometry?.groups).toEqual([{ ...boxes[0], width: 466 }])
  const apart = putAt(900, 600, { zone: 'landscape' }, putAt(880, 580, { zone: 'landscape' }).next)
  // Cards are 200 by 130. They are apart once the distance on either axis reaches the card's size,
  // hence the larger of the two differences.
  expect(Math.max(Math.abs(apart.x! - 880) - 200, Math.abs(apart.y! - 580) - 130)).toBeGreaterThanOrEqual(0)
})

test('a view offers only the kinds of its palette, and keeps cards only where it is a board', () => {
  expect(addElement(onContainers, { kind: 'buildingBlock' }, t)).toBeUndefined()
  const component = after(onContainers, addElement(onContainers, { kind: 'component', name: 'CRM' }, t))
  // The name would give the id crm, which is taken, so a number is added. The parent comes from
  // the application that the view is about.
  expect(component.model.elements.at(-1)).toMatchObject({ id: 'crm-2', parentId: 'crm', isManaged: true })

  const service = after(onTechnology, addElement(onTechnology, { kind: 'platformService' }, t))
  expect(service.model.elements).toHaveLength(3)
  expect(service.diagram.members).toEqual([])
})

test('a line drawn to a new container is part of the only interface there is', () => {
  const { model, diagram } = onContainers
  // With a single flow between mail and crm, there is no doubt which interface the new line
  // belongs to.
  const open = openBoard({ ...model, relations: [flow('mails', 'mail', 'crm')], diagrams: [diagram] })
  const edit = addElement(open, { kind: 'component', name: 'Inbox', connectFrom: 'mail' }, t)
  expect(after(open, edit).model.relations.at(-1)).toMatchObject({ targetId: 'inbox', refines: 'mails' })
})

test('what another scope defines takes part in an edit of many only as far as it may', () => {
  const both = ['mail', 'gone', 'crm']
  // The id gone is in no model and drops out. The vendor of mail is fixed by its owner, which
  // leaves crm; the accent colour below may change on both.
  expect(updateElements(onLandscape.model, both, { vendor: 'Acme' })?.commands).toHaveLength(1)
  expect(updateElements(onLandscape.model, both, { accentColor: '#112233' })?.commands).toHaveLength(2)
  expect(updateElements(onLandscape.model, ['mail'], { vendor: 'Acme' })).toBeUndefined()
})
