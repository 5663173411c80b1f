import { expect, test } from 'vitest'

import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import {
  clearOffset,
  namedAsCopies,
  pasteClipboard,
  pasteOffsetFor,
  serializeSelection,
} from './boardClipboard.ts'

const records = {
  elements: [
    element('crm', 'application', { name: 'CRM' }),
    element('bank', 'application', { name: 'Bank', ref: 'finance' }),
    element('web', 'component', { name: 'Web', parentId: 'crm' }),
    element('api', 'component', { name: 'Api', parentId: 'crm' }),
  ],
  relations: [
    flow('landed', 'web', 'bank', { refines: 'pays' }),
    flow('pays', 'crm', 'bank'),
    flow('inside', 'web', 'api'),
  ],
  diagrams: [
    landscape('board', {
      groups: [{ id: 'sales', name: 'Sales' }],
      members: [
        { id: 'crm', zone: 'landscape', group: 'sales' },
        { id: 'bank', zone: 'externalSystems' },
        { id: 'web' },
      ],
      geometry: {
        nodes: [
          { id: 'crm', x: 300, y: 200 },
          { id: 'bank', x: 1460, y: 150, width: 190 },
          { id: 'web', x: 600, y: 200 },
        ],
        groups: [{ id: 'sales', x: 280, y: 180, width: 300, height: 300 }],
      },
    }),
    landscape('other'),
    landscape('inside', { kind: 'container', applicationElementId: 'crm' }),
  ],
}
const [open, other, inside] = [0, 1, 2].map((which) => openBoard(records, which))
const copied = serializeSelection(open!.model, open!.diagram, ['web', 'bank', 'crm', 'api'])!

test('copies stand beside the originals as elements of this scope, with the lines between them', () => {
  const named = namedAsCopies(copied, open!.model, (name) => `${name} 2`)
  const edit = pasteClipboard(open!, named, { x: 226, y: 0 })
  const { model, diagram } = after(open!, edit)
  const [crm, bank, web] = model.elements.slice(4)

  expect(model.elements.slice(4)).toEqual([
    element('crm-2', 'application', { name: 'CRM 2' }),
    element('bank-2', 'application', { name: 'Bank 2' }),
    element('web-2', 'component', { name: 'Web 2', parentId: 'crm-2' }),
  ])
  const [pays, landed] = model.relations.slice(3)
  expect(pays).toMatchObject({ sourceId: crm?.id, targetId: bank?.id })
  expect(landed).toMatchObject({ sourceId: web?.id, targetId: bank?.id, refines: pays?.id })
  expect(placedNodes(diagram).slice(3, 5)).toEqual([
    { id: 'crm-2', zone: 'landscape', x: 526, y: 200 },
    { id: 'bank-2', zone: 'externalSystems', x: 1686, y: 150, width: 190 },
  ])
  expect(edit?.selection).toEqual({
    elementIds: ['crm-2', 'bank-2', 'web-2'],
    connectionIds: [pays?.id, landed?.id],
    domainGroups: [],
  })
})

test('copies step aside where they would hide a card, and belong to the group in which they lie', () => {
  const crm = serializeSelection(open!.model, open!.diagram, ['crm'])!
  expect(clearOffset(open!, crm, { x: 0, y: 300 })).toEqual({ x: 0, y: 300 })
  // The landscape ends at 1430.
  expect(clearOffset(open!, crm, { x: 2000, y: 300 }).x).toBe(902)

  const offset = clearOffset(open!, crm, { x: 226, y: 0 })
  const copy = { x: 300 + offset.x, y: 200 + offset.y }
  const isClear = ({ x, y }: { x: number; y: number }) =>
    Math.abs(copy.x - x) >= 200 || Math.abs(copy.y - y) >= 130
  expect(
    [
      { x: 300, y: 200 },
      { x: 600, y: 200 },
    ].map(isClear),
  ).toEqual([true, true])

  const pasted = (y: number) =>
    placedNodes(after(open!, pasteClipboard(open!, crm, { x: 0, y })).diagram).at(-1)
  expect([pasted(140)?.group, pasted(400)?.group]).toEqual(['sales', undefined])
})

test('copies leave behind what another board does not have', () => {
  const offset = pasteOffsetFor(copied, { x: 100, y: 100 })
  expect(placedNodes(after(other!, pasteClipboard(other!, copied, offset)).diagram)[0]).toEqual({
    id: 'crm-2',
    zone: 'landscape',
    x: 100,
    y: 150,
  })

  const container = serializeSelection(open!.model, open!.diagram, ['web'])!
  const pasted = after(inside!, pasteClipboard(inside!, container, { x: 0, y: 0 }))
  expect(pasted.model.elements.at(-1)).toMatchObject({ id: 'web-2', parentId: 'crm' })
  expect(pasted.model.relations).toHaveLength(3)
  expect(serializeSelection(open!.model, open!.diagram, ['api'])).toBeUndefined()
})
