import { expect, test } from 'vitest'

import type { ElementKind } from '../kinds/elementKinds.ts'
import type { Relation } from '../kinds/relation.ts'
import { candidateInterfaces, landedEnd, landingGesture, landingRow, protocolsOf } from './landings.ts'

const held = (kind: ElementKind, parentId?: string) => ({ kind, ...(parentId && { parentId }) })
const elements = new Map([
  ['shop', held('application')],
  ['crm', held('application')],
  ['web', held('component', 'shop')],
  ['api', held('component', 'shop')],
  ['sync', held('component', 'crm')],
])
const line = (id: string, sourceId: string, targetId: string, more: Partial<Relation> = {}): Relation => ({
  id,
  type: 'flow',
  sourceId,
  targetId,
  ...more,
})
const orders = line('orders', 'crm', 'shop', { protocol: 'REST', isBidirectional: true, label: 'x' })
const landed = line('landed', 'web', 'crm', { refines: 'orders', protocol: 'REST' })
const board = { kind: 'container', applicationElementId: 'shop' } as const

test.each([
  { moved: orders, ends: ['crm', 'web'], kind: 'land' },
  { moved: orders, ends: ['crm', 'sync'], kind: 'none' },
  { moved: orders, ends: ['other', 'shop'], kind: 'reconnect' },
  { moved: orders, ends: ['other', 'web'], kind: 'reconnect' },
  { moved: orders, ends: ['crm', 'shop'], kind: 'reconnect' },
  { moved: landed, ends: ['api', 'crm'], kind: 'move' },
  { moved: landed, ends: ['shop', 'crm'], kind: 'unland' },
  { moved: landed, ends: ['other', 'crm'], kind: 'none' },
  { moved: line('half', 'sync', 'shop', { refines: 'orders' }), ends: ['sync', 'web'], kind: 'reconnect' },
  { moved: line('own', 'sync', 'shop'), ends: ['sync', 'web'], kind: 'reconnect' },
  { moved: { ...orders, type: 'uses' } as const, ends: ['crm', 'web'], kind: 'reconnect' },
])('$moved.id dragged to $ends means $kind', ({ moved, ends: [sourceId = '', targetId = ''], kind }) => {
  expect(landingGesture(board, moved, { sourceId, targetId }, elements).kind).toBe(kind)
  expect(landingGesture({ kind: 'layer7' }, moved, { sourceId, targetId }, elements).kind).toBe('reconnect')
})

test('an interface lands with its own end on the container', () => {
  const row = landingRow(orders, { id: 'new', subjectId: 'shop', containerId: 'web' })
  expect(row).toEqual(
    line('new', 'crm', 'web', { refines: 'orders', protocol: 'REST', isBidirectional: true }),
  )
  expect([row, landed, orders].map((each) => landedEnd(each, 'shop', elements))).toEqual([
    'target',
    'source',
    undefined,
  ])
})

test('a line between containers may refine what runs between their applications, its way or both ways', () => {
  const relations = [orders, landed, line('back', 'crm', 'shop'), line('there', 'shop', 'crm')]
  const candidates = (sourceId: string, targetId: string) =>
    candidateInterfaces(relations, { id: 'there', sourceId, targetId }, elements).map(({ id }) => id)
  expect(candidates('web', 'sync')).toEqual(['orders'])
  expect(candidates('sync', 'api')).toEqual(['orders', 'back'])
  expect(candidates('web', 'api')).toEqual([])
  expect(protocolsOf([...relations, { ...landed, id: 'twice' }], 'orders')).toEqual(['REST'])
})
