import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { type Command, transaction } from '../commands/command.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import type { Transition } from '../kinds/transition.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'
import { type Port, portCommands, portProgress, portsOf, unportCommands } from './interfacePorts.ts'

const element = (id: string, kind: Element['kind'] = 'application', parentId?: string): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...(parentId && { parentId }),
})
const flow = (id: string, sourceId: string, targetId: string, more: Partial<Relation> = {}): Relation => ({
  id,
  type: 'flow',
  sourceId,
  targetId,
  ...more,
})
const plan: Pick<Transition, 'elements'> = {
  elements: [
    { elementId: 'old', role: 'retires' },
    { elementId: 'new', role: 'introduces' },
    { elementId: 'next', role: 'introduces' },
  ],
}
const elements = [
  ...['old', 'new', 'next', 'shop', 'bank'].map((id) => element(id)),
  element('old-a', 'component', 'old'),
  element('old-b', 'component', 'old'),
  element('shop-a', 'component', 'shop'),
]
const modelWith = (...relations: readonly Relation[]) =>
  fromArrays({ name: '', elements, relations, diagrams: [] })
const portsIn = (...relations: readonly Relation[]) => portsOf({ elements, relations }, plan)
const told = ({ from, to, on, closedOn }: Port) => [from.id, to?.id, on, closedOn]

test('the interfaces of what leaves with what stays are to be ported', () => {
  const ports = portsIn(
    flow('a', 'old', 'shop', { validUntil: '2025-05-31' }),
    flow('inside', 'old', 'new'),
    flow('gone', 'old', 'nobody'),
    flow('b', 'bank', 'old', { validUntil: '2025-12-31' }),
    flow('kept', 'shop', 'bank'),
  )
  expect(ports.map(told)).toEqual([
    ['a', undefined, undefined, '2025-05-31'],
    ['b', undefined, undefined, '2025-12-31'],
  ])
  expect(portProgress(ports)).toEqual({ done: 0, total: 2 })
  expect(
    portsOf({ elements, relations: [flow('a', 'old', 'shop')] }, { elements: plan.elements.slice(0, 1) }),
  ).toEqual([])
})

test('a twin is the same interface at what arrives, and takes over from one only', () => {
  const early = { validFrom: '2025-03-01' }
  const after = { validFrom: '2025-06-01' }
  expect(
    portsIn(
      flow('early', 'new', 'shop', early),
      flow('after', 'next', 'shop', after),
      flow('first', 'old', 'shop', { validUntil: '2025-05-31' }),
      flow('second', 'old', 'shop'),
      flow('third', 'old', 'shop'),
      flow('back', 'shop', 'old'),
      flow('file', 'old', 'bank', { protocol: 'ftp' }),
      flow('api', 'new', 'bank', { protocol: 'https' }),
    ).map(told),
  ).toEqual([
    ['first', 'after', '2025-06-01', undefined],
    ['second', 'early', '2025-03-01', undefined],
    ['third', undefined, undefined, undefined],
    ['back', undefined, undefined, undefined],
    ['file', undefined, undefined, undefined],
  ])
})

test('a protocol that only landings said goes to the twin, by which its own interface knows it', () => {
  const landed = (id: string, protocol: string) => [
    flow(id, 'old', 'shop'),
    flow(`${id} lands`, 'old-a', 'shop', { refines: id, protocol }),
  ]
  const before = modelWith(...landed('files', 'ftp'), ...landed('calls', 'https'))
  const calls = portsOf(toArrays(before), plan)[1]!
  const ported = landsAndReturns(before, transaction(portCommands(calls, 'new', '2025-06-01', () => 'twin')))
  expect(ported.relations.get('twin')).toMatchObject({ protocol: 'https' })
  expect(portsOf(toArrays(ported), plan).map(({ to }) => to?.id)).toEqual([undefined, 'twin'])
})

test('porting makes a twin with what lands beyond it, moves it on, and takes it back', () => {
  const old = flow('old line', 'old', 'shop', { label: 'orders' })
  const landings = [
    flow('l1', 'old-a', 'shop-a', { refines: old.id, protocol: 'https', validFrom: '2020-01-01' }),
    flow('l2', 'old-b', 'shop-a', { refines: old.id, protocol: 'https' }),
    flow('l3', 'old-b', 'shop', { refines: old.id }),
  ]
  let made = 0
  const step = (model: ReturnType<typeof modelWith>, commandsOf: (port: Port) => readonly Command[]) => {
    const [port] = portsOf(toArrays(model), plan)
    return landsAndReturns(model, transaction(commandsOf(port!)))
  }
  const before = modelWith(old, ...landings)
  const ported = step(before, (port) => portCommands(port, 'new', '2025-06-01', () => `new ${(made += 1)}`))
  expect(toArrays(ported).relations).toEqual([
    { ...old, validUntil: '2025-05-31' },
    ...landings,
    flow('new 1', 'new', 'shop', { label: 'orders', validFrom: '2025-06-01' }),
    flow('new 2', 'new', 'shop-a', { refines: 'new 1', protocol: 'https' }),
  ])
  expect(portProgress(portsOf(toArrays(ported), plan))).toEqual({ done: 1, total: 1 })

  const movedOn = step(ported, (port) => portCommands(port, 'next', '2025-07-01', () => 'none'))
  expect(toArrays(movedOn).relations.slice(-2)).toEqual([
    flow('new 1', 'next', 'shop', { label: 'orders', validFrom: '2025-07-01' }),
    flow('new 2', 'next', 'shop-a', { refines: 'new 1', protocol: 'https' }),
  ])
  expect(movedOn.relations.get(old.id)?.validUntil).toBe('2025-06-30')
  expect(toArrays(step(movedOn, unportCommands)).relations).toEqual([old, ...landings])
})
