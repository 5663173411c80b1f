import { expect, test } from 'vitest'

import { toDiagram } from '#renderer/model/lists/workingBoard.ts'
import { fromArrays, toArrays } from '#renderer/model/lists/workingModel.ts'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { element, flow } from '../../../../test/drivers/openBoard.ts'
import { removeContainerDiagram, seedContainerDiagram } from './containerBoards.ts'
import { impliedInterfaces } from './impliedInterfaces.ts'

const container = (id: string, parentId: string) => element(id, 'component', { parentId })
const model = {
  name: 'Sales',
  elements: [
    element('shop', 'application'),
    element('bank', 'application'),
    element('post', 'application'),
    container('cart', 'shop'),
    container('ledger', 'bank'),
  ],
  relations: [
    flow('pay', 'cart', 'ledger', { label: 'orders' }),
    flow('paid', 'ledger', 'cart'),
    flow('send', 'shop', 'post'),
    flow('parcel', 'cart', 'post'),
  ],
  diagrams: [],
}

test('the inside of an application begins with its containers and whatever speaks with them', () => {
  const board = seedContainerDiagram(model, 'shop', { id: 'inside', name: (name) => `In ${name}` })
  expect(board).toMatchObject({ name: 'In shop', geometry: { needsLayout: true } })
  expect(board?.members.map(({ id }) => id)).toEqual(['shop', 'cart', 'bank', 'post'])
  expect(seedContainerDiagram(model, 'gone', { id: 'inside', name: String })).toBeUndefined()
})

test('lines between containers show an interface that nobody wrote down, in both ways where they run so', () => {
  const found = impliedInterfaces(fromArrays(model))
  expect(found).toMatchObject([{ sourceId: 'shop', targetId: 'bank', isBidirectional: true }])
})

test('an inside goes with its containers, and what only their lines showed is written down first', () => {
  const board = seedContainerDiagram(model, 'shop', { id: 'inside', name: String })!
  const opened = fromArrays(model)
  const diagrams = new Map([['inside', toDiagram(board)]])
  const held = { ...opened, diagrams, order: { ...opened.order, diagrams: ['inside'] } }
  const after = toArrays(landsAndReturns(held, removeContainerDiagram(held, 'inside')!))
  expect(after.diagrams).toEqual([])
  expect(after.elements.map(({ id }) => id)).toEqual(['shop', 'bank', 'post', 'ledger'])
  expect(after.relations).toEqual([
    flow('send', 'shop', 'post'),
    flow('interface', 'shop', 'bank', { label: 'orders', isBidirectional: true }),
  ])
})
