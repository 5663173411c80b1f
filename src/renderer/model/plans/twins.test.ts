import { expect, test } from 'vitest'

import { apply } from '../allCommands/applyCommand.ts'
import { type Command, transaction } from '../commands/command.ts'
import { newLine } from '../elements/landings.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { fromArrays, type Model, toArrays } from '../kinds/workingModel.ts'
import { type Port, portCommands, portsOf, unportCommands } from './interfacePorts.ts'

const plan = {
  elements: [
    { elementId: 'old', role: 'retires' as const },
    { elementId: 'new', role: 'introduces' as const },
  ],
}
const element = (id: string, more: Partial<Element> = {}): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  ...more,
})
const elements = [
  ...['old', 'new', 'shop'].map((id) => element(id)),
  element('part', { kind: 'component', parentId: 'old' }),
]
const flow = (id: string, more: Partial<Relation> = {}): Relation => ({
  id,
  type: 'flow',
  sourceId: 'old',
  targetId: 'shop',
  label: id,
  ...more,
})

function planned(...relations: readonly Relation[]) {
  let made = 0
  let model: Model = fromArrays({ name: '', elements, relations, diagrams: [] })
  const lines = () => toArrays(model).relations
  const portOf = (id: string) => portsOf(toArrays(model), plan).find(({ from }) => from.id === id)!
  const change = (id: string, commands: (port: Port) => readonly Command[]) => {
    const answer = apply(model, transaction(commands(portOf(id))))
    if (!answer.ok) throw new Error(answer.reason)
    ;({ model } = answer)
  }
  return {
    lines,
    portOf,
    give: (id: string, day: string) =>
      change(id, (port) => portCommands(port, 'new', day, () => `made-${(made += 1)}`)),
    takeBack: (id: string) => change(id, unportCommands),
  }
}

test('taking one interface back leaves the new line of another between the same applications', () => {
  const { give, lines, takeBack } = planned(flow('orders'), flow('stock'))
  give('stock', '2030-06-01')
  give('orders', '2030-06-01')
  takeBack('orders')
  expect(lines().map(({ sourceId, label, validUntil }) => [sourceId, label, validUntil])).toEqual([
    ['old', 'orders', undefined],
    ['old', 'stock', '2030-05-31'],
    ['new', 'stock', undefined],
  ])
})

test('an interface has the day that it was given, and not two new lines, also where a container line was drawn to it', () => {
  const held = flow('orders', { protocol: 'REST' })
  const drawn = newLine({ id: 'drawn', sourceId: 'part', targetId: 'shop' }, [held], recordsById(elements))
  const { give, lines, portOf } = planned(held, drawn)
  give('orders', '2030-06-01')
  expect(portOf('orders').on).toBe('2030-06-01')
  give('orders', '2030-07-01')
  expect(lines().filter(({ sourceId }) => sourceId === 'new')).toHaveLength(1)
})

test('what takes over keeps the interfaces that it had long before', () => {
  const own = flow('parcels', { sourceId: 'new' })
  const { give, lines, takeBack } = planned(flow('bills'), own)
  give('bills', '2030-06-01')
  expect(lines()).toContainEqual(own)
  takeBack('bills')
  expect(lines()).toContainEqual(own)
})

test('an interface that says nothing of its direction has its twin in one that was drawn one way', () => {
  // A line drawn on a board says `isBidirectional: false`; accepted, landed and example ones say nothing.
  const relations = [flow('before'), flow('drawn', { sourceId: 'new', isBidirectional: false })]
  const arriving = element('new', { lifecycle: 'planned' })
  const [port] = portsOf({ elements: [element('old'), arriving, element('shop')], relations }, plan)
  expect(port?.to?.id).toBe('drawn')
})
