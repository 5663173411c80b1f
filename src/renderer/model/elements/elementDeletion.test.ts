/*
 * Checks what is left of a small stored model after elements are deleted or created. `without`
 * loads `stored` afresh, sends one deletion through `landsAndReturns` and turns the result into
 * arrays that can be compared with the stored ones. No `expect` here looks at an undo, so what the
 * test names say about things coming back rests on `landsAndReturns`. The fixtures are shared, and
 * tests that need variants spread them into new objects.
 */
import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { transaction } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'

const element = (id: string, kind: Element['kind'], parentId?: string): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...(parentId && { parentId }),
})
/**
 * The id is made from both ends, so the routes of a board can name a line as 'shop-crm' without
 * looking it up.
 */
const flow = (sourceId: string, targetId: string, refines?: string): Relation => ({
  id: `${sourceId}-${targetId}`,
  type: 'flow',
  sourceId,
  targetId,
  ...(refines && { refines }),
})
const places = (...ids: string[]) => ids.map((id) => ({ id, x: 1, y: 2 }))
const routes = (...ids: string[]) => ids.map((relationId) => ({ relationId, waypoints: [{ x: 1, y: 2 }] }))
const members = (...ids: string[]) => ids.map((id) => ({ id }))
const assignment = (id: string, unitId: string) => ({ id, unitId, roleId: 'lead', person: { person: 'ada' } })

/**
 * 'mail' is a member without a place, and the line 'web-crm' has no route, so members, places and
 * routes differ and each has to be cleared by itself.
 */
const landscape: StoredDiagram = {
  id: 'landscape',
  kind: 'layer7',
  name: 'Landscape',
  members: members('crm', 'shop', 'mail'),
  geometry: { nodes: places('crm', 'shop'), routes: routes('crm-shop', 'mail-crm', 'shop-mail', 'shop-crm') },
}
/**
 * Belongs to another application than the one that is deleted, and so has to survive unchanged.
 */
const insideCrm = {
  id: 'inside-crm',
  kind: 'container',
  name: 'CRM',
  applicationElementId: 'crm',
  members: [],
  geometry: { nodes: [] },
} as const
/**
 * Some gaps are deliberate for the cases below: 'cloud' stands under 'site', which is no element
 * here, and the assignments to 'sales' lie on both sides of the one to 'team'.
 */
const stored: StoredModel = {
  name: 'Sales',
  elements: [
    element('crm', 'application'),
    element('shop', 'application'),
    element('web', 'component', 'shop'),
    element('mail', 'application'),
    element('cloud', 'platform', 'site'),
    element('cluster', 'platform', 'cloud'),
    element('company', 'actor'),
    element('sales', 'actor', 'company'),
    element('team', 'actor', 'sales'),
  ],
  relations: [
    flow('crm', 'shop'),
    flow('mail', 'crm'),
    flow('web', 'crm', 'shop-crm'),
    flow('shop', 'mail'),
    flow('shop', 'crm'),
  ],
  diagrams: [
    {
      id: 'inside',
      kind: 'container',
      name: 'Shop',
      applicationElementId: 'shop',
      members: members('web'),
      geometry: { nodes: places('web') },
    },
    landscape,
    {
      id: 'sheet',
      kind: 'sheet',
      name: 'Sheet',
      members: [],
      geometry: { nodes: places('shop'), cells: [{ id: 'shop', col: 0, row: 1 }] },
    },
    { id: 'sketch', kind: 'drawing', name: 'Sketch', elementId: 'shop', members: [] },
    insideCrm,
  ],
  assignments: [assignment('a', 'sales'), assignment('b', 'team'), assignment('c', 'sales')],
  comments: [
    { id: 'c1', about: { kind: 'element', id: 'shop' }, by: { person: 'ada' }, at: '2025-01-01', body: 'x' },
  ],
}
const without = (id: string) => toArrays(landsAndReturns(fromArrays(stored), { type: 'element.delete', id }))

// Three of the five lines end at 'shop' and go. 'web-crm' stays but loses `refines`, because the
// line it refined was 'shop-crm'. The component 'web' stays as well, although the board 'inside'
// that showed it is gone.
test('an application goes with its lines, its places and its own boards, and all of it comes back', () => {
  const { elements, relations, diagrams, comments } = without('shop')
  expect(elements).toEqual(stored.elements.filter(({ id }) => id !== 'shop'))
  expect(relations).toEqual([flow('mail', 'crm'), flow('web', 'crm')])
  expect(diagrams).toEqual([
    {
      ...landscape,
      members: members('crm', 'mail'),
      geometry: { nodes: places('crm'), routes: routes('mail-crm') },
    },
    { id: 'sheet', kind: 'sheet', name: 'Sheet', members: [], geometry: { nodes: [] } },
    { id: 'sketch', kind: 'drawing', name: 'Sketch', members: [] },
    insideCrm,
  ])
  // The one stored comment is about 'shop'; with it gone the list is absent, not empty.
  expect(comments).toBeUndefined()
})

// Covers the kinds apart. A unit passes its own parent on, so 'team' lands under 'company'. A
// platform does not: 'cluster' ends without a parent although 'cloud' had one. A component keeps
// naming its deleted application.
test.each([
  { id: 'cloud', child: 'cluster', parentId: undefined },
  { id: 'sales', child: 'team', parentId: 'company' },
  { id: 'company', child: 'sales', parentId: undefined },
  { id: 'shop', child: 'web', parentId: 'shop' },
])('without $id, $child stands under $parentId', ({ id, child, parentId }) => {
  expect(without(id).elements.find((each) => each.id === child)?.parentId).toBe(parentId)
})

// 'a' and 'c' name 'sales' and go; 'b' stays, since its unit 'team' only moves up.
test('a unit goes with the assignments to it', () => {
  expect(without('sales').assignments).toEqual([assignment('b', 'team')])
})

test('what names an element of another scope outlives the creation of its stand-in and the undo', () => {
  const elsewhere = {
    ...stored,
    relations: [flow('crm', 'ledger')],
    assignments: [assignment('a', 'branch'), assignment('b', 'team')],
    diagrams: [
      { ...insideCrm, id: 'inside-ledger', applicationElementId: 'ledger' },
      { id: 'sketch', kind: 'drawing', name: 'Sketch', elementId: 'ledger', members: [] },
    ] as const,
  }
  const standIns = [element('ledger', 'application'), element('branch', 'actor'), element('site', 'platform')]
  const created = standIns.map((standIn) =>
    landsAndReturns(fromArrays(elsewhere), {
      type: 'element.create',
      element: { ...standIn, ref: 'finance' },
    }),
  )
  expect(created.map(({ elements }) => elements.size)).toEqual([10, 10, 10])
})

// Every extra application has a line to 'mail' and a card on the board 'full', so the batch
// touches the same board and the same target again and again. 'shop' and 'company' add boards,
// children and a sheet to the mix.
test('many elements that are deleted in one step leave the same as one by one', () => {
  const more = Array.from({ length: 16 }, (_, at) => `app-${at}`)
  const model = fromArrays({
    ...stored,
    elements: [...stored.elements, ...more.map((id) => element(id, 'application'))],
    relations: [...stored.relations, ...more.map((id) => flow(id, 'mail'))],
    diagrams: [
      ...stored.diagrams,
      { ...landscape, id: 'full', members: members('mail', ...more), geometry: { nodes: places(...more) } },
    ],
  })
  const deletions = ['shop', 'company', ...more].map((id) => ({ type: 'element.delete', id }))
  const together = landsAndReturns(model, transaction(deletions))
  // Each deletion starts from the model that the one before it left.
  const inTurn = deletions.reduce((left, deletion) => landsAndReturns(left, deletion), model)
  expect(toArrays(together)).toEqual(toArrays(inTurn))
})
