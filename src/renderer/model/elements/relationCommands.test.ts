import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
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
const line = (id: string, sourceId: string, targetId: string, more: Partial<Relation> = {}): Relation => ({
  id,
  type: 'flow',
  sourceId,
  targetId,
  ...more,
})
const route = (relationId: string) => ({ relationId, waypoints: [{ x: 1, y: 2 }] })
const board = (id: string, ...routes: string[]) =>
  ({ id, kind: 'layer7', name: id, members: [], geometry: { nodes: [], routes: routes.map(route) } }) as const

const stored: StoredModel = {
  name: 'Sales',
  elements: [
    element('shop', 'application'),
    element('crm', 'application'),
    element('web', 'component', 'shop'),
    element('cloud', 'platform'),
    element('sales', 'actor'),
    element('support', 'actor'),
  ],
  relations: [
    line('orders', 'shop', 'crm', { protocol: 'REST', label: 'orders' }),
    line('both', 'crm', 'shop', { isBidirectional: true }),
    line('webOrders', 'web', 'crm', { refines: 'both' }),
    line('old', 'shop', 'cloud', { type: 'hostedOn' }),
    line('help', 'sales', 'support', { type: 'interacts' }),
  ],
  diagrams: [board('one', 'old', 'both', 'webOrders'), board('two', 'both'), board('three', 'orders')],
}
const model = fromArrays(stored)

const create = (relation: object, at?: number): Command => ({ type: 'relation.create', relation, at })
const update = (id: string, patch: object): Command => ({ type: 'relation.update', id, patch })
const remove = (id: string): Command => ({ type: 'relation.delete', id })
const after = (command: Command, on = model) => landsAndReturns(on, command).relations

test('a line may end at something that only another scope defines', () => {
  expect([...after(create(line('out', 'shop', 'elsewhere'))).keys()]).toContain('out')
})

test.each<{ what: string; command: Command; landing: string; protocol: string }>([
  {
    what: 'a new part of an interface takes over its protocol',
    command: create(line('part', 'web', 'crm', { refines: 'orders' })),
    landing: 'part',
    protocol: 'REST',
  },
  {
    what: 'a line that becomes a part keeps its own protocol',
    command: update('webOrders', { refines: 'orders', protocol: 'SOAP' }),
    landing: 'webOrders',
    protocol: 'SOAP',
  },
])('$what, and the interface says none from then on', ({ command, landing, protocol }) => {
  const relations = after(command)
  expect(relations.get(landing)?.protocol).toBe(protocol)
  expect(relations.get('orders')).toEqual(line('orders', 'shop', 'crm', { label: 'orders' }))
})

test('a deleted interface leaves its parts behind as lines of their own', () => {
  const changed = landsAndReturns(model, remove('both'))
  expect(changed.relations.get('webOrders')).toEqual(line('webOrders', 'web', 'crm'))
  expect(toArrays(changed).diagrams.map(({ geometry }) => geometry?.routes)).toEqual([
    [route('old'), route('webOrders')],
    undefined,
    [route('orders')],
  ])
})

test('a line that broke a rule later can still be ended', () => {
  expect(after(update('old', { validUntil: '2025-01-01' })).get('old')?.validUntil).toBe('2025-01-01')
})

test('a restored line needs nothing that it once needed', () => {
  const lost = line('lost', 'x', 'y', { refines: 'z' })
  expect(after({ type: 'restore', commands: [create(lost)] }).get('lost')).toEqual(lost)
})

test.each<{ what: string; command: Command; reason: string }>([
  {
    what: 'a line between strangers',
    command: create(line('new', 'constructor', '__proto__')),
    reason: 'command.gone',
  },
  { what: 'an id that is held', command: create(line('old', 'shop', 'crm')), reason: 'command.taken' },
  {
    what: 'a line of an unknown type',
    command: create({ ...line('new', 'shop', 'crm'), type: 'constructor' }),
    reason: 'command.unreadable',
  },
  {
    what: 'a line without an end',
    command: update('old', { targetId: undefined }),
    reason: 'command.unreadable',
  },
  { what: 'a field of another kind', command: update('old', { parentId: 'x' }), reason: 'command.notAField' },
  { what: 'an update of nothing', command: update('toString', { label: 'x' }), reason: 'command.gone' },
  { what: 'a removal of nothing', command: remove('toString'), reason: 'command.gone' },
  { what: 'a part of nothing', command: update('orders', { refines: 'lost' }), reason: 'command.gone' },
  {
    what: 'a part that runs the other way',
    command: create(line('new', 'crm', 'web', { refines: 'orders' })),
    reason: 'command.refinesEnds',
  },
  {
    what: 'a part of a part',
    command: create(line('new', 'web', 'crm', { refines: 'webOrders' })),
    reason: 'command.refinesLevel',
  },
  {
    what: 'a part of itself',
    command: update('orders', { refines: 'orders' }),
    reason: 'command.refinesLevel',
  },
  {
    what: 'an interface with parts as a part',
    command: update('both', { refines: 'orders' }),
    reason: 'command.refinesLevel',
  },
  {
    what: 'hosting on an application',
    command: create(line('new', 'web', 'crm', { type: 'hostedOn' })),
    reason: 'command.technologyEnds',
  },
  {
    what: 'hosting of an application with containers',
    command: create(line('new', 'shop', 'cloud', { type: 'hostedOn' })),
    reason: 'command.hostedOnContainers',
  },
  {
    what: 'an interaction with oneself',
    command: update('help', { targetId: 'sales' }),
    reason: 'command.interactsEnds',
  },
  { what: 'an unknown interaction', command: update('help', { mode: 'x' }), reason: 'command.interactsEnds' },
  {
    what: 'an interaction with an application',
    command: update('help', { targetId: 'crm' }),
    reason: 'command.interactsEnds',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})
