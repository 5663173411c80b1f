import { expect, test } from 'vitest'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import { EMPTY_SELECTION } from './boardSelection.ts'
import { deleteSelection } from './deleteSelection.ts'
import { selectAllContent } from './selectAllContent.ts'

const records = {
  elements: [
    element('crm', 'application'),
    element('shop', 'application'),
    element('web', 'component', { parentId: 'crm' }),
    element('aside', 'application'),
  ],
  relations: [flow('own', 'crm', 'shop'), flow('other', 'shop', 'web'), flow('away', 'shop', 'aside')],
  diagrams: [
    landscape('board', {
      groups: [{ id: 'sales', name: 'Sales' }],
      members: [{ id: 'shop', group: 'sales' }, { id: 'crm' }, { id: 'web', group: 'sales' }],
    }),
    landscape('inside', { kind: 'container', applicationElementId: 'crm', members: [{ id: 'web' }] }),
  ],
}
const [board, inside] = [0, 1].map((which) => openBoard(records, which))

test('what is selected goes with its lines, and the cards of a group that goes stay', () => {
  const edit = deleteSelection(board!, {
    elementIds: ['shop', 'gone'],
    connectionIds: ['own'],
    domainGroups: ['sales'],
  })
  const { model, diagram } = after(board!, edit)
  expect(model.elements.map(({ id }) => id)).toEqual(['crm', 'web', 'aside'])
  expect(model.relations).toEqual([])
  expect(diagram.groups).toBeUndefined()
  expect(diagram.members).toEqual([{ id: 'crm' }, { id: 'web' }])
  expect(edit?.selection).toEqual(EMPTY_SELECTION)
})

test('an application goes only together with its components, and never from its own board', () => {
  const both = { ...EMPTY_SELECTION, elementIds: ['crm', 'web'] }
  expect(after(board!, deleteSelection(board!, both)).model.elements).toHaveLength(2)
  expect(deleteSelection(board!, { ...both, elementIds: ['crm', 'shop'] })).toBeUndefined()
  expect(after(inside!, deleteSelection(inside!, both)).model.elements).toHaveLength(3)
})

test('all of a board is its cards and the lines between them', () => {
  expect(selectAllContent(board!.model, board!.diagram)).toEqual({
    elementIds: ['shop', 'crm', 'web'],
    connectionIds: ['own', 'other'],
    domainGroups: [],
  })
})

test('inside an application, all includes the lines to containers of the applications around it', () => {
  const model = {
    elements: [
      element('crm', 'application'),
      element('web', 'component', { parentId: 'crm' }),
      element('shop', 'application'),
      element('till', 'component', { parentId: 'shop' }),
      element('stock', 'component', { parentId: 'shop' }),
    ],
    relations: [flow('in', 'till', 'web'), flow('elsewhere', 'till', 'stock')],
    diagrams: [
      landscape('inside', {
        kind: 'container',
        applicationElementId: 'crm',
        members: [{ id: 'crm' }, { id: 'web' }, { id: 'shop' }],
      }),
    ],
  }
  const open = openBoard(model)
  expect(selectAllContent(open.model, open.diagram).connectionIds).toEqual(['in'])
})
