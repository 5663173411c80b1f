import { expect, test } from 'vitest'

import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { fromArrays, type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { listeners } from '#shared/listeners.ts'
import type { Place } from '#shared/places/place.ts'

import { BUILDS_ON, conflictOf, type Resolution } from '../pending/conflict.ts'
import { pendingWork } from '../pending/pendingWork.ts'
import { conflictDifference } from './conflictDifference.ts'
import { conflictWatcher } from './conflictWatcher.ts'
import { type LeftToSettle, leftToSettle } from './leftToSettle.ts'
import { commandFor, mergeable, type SettleChoice, settleKept } from './settleCommand.ts'

const application = (id: string, fields: Partial<Element> = {}): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  ...fields,
})
const modelOf = (...elements: readonly Element[]): Model =>
  fromArrays({ name: 'Sales', elements, relations: [], diagrams: [] })
const create = (id: string): Command => ({ type: 'element.create', element: application(id) })
const update = (id: string, patch: object): Command => ({ type: 'element.update', id, patch })
const line = (id: string, sourceId: string, targetId: string): Command => ({
  type: 'relation.create',
  relation: { id, type: 'flow', sourceId, targetId },
})

/** Ours, which lost to these. */
function conflict(changeId: string, command: Command, ...theirs: readonly Command[]): Resolution {
  const competing = theirs.map((their, seq) => ({
    scope: 'sales',
    seq,
    stepId: `t${seq}`,
    command: their,
    by: 'bo',
    at: 1,
  }))
  const step = { scope: 'sales', changeId, stepId: changeId, base: 1, command, at: 1 }
  return conflictOf(step, 'command.overlap', competing)
}
const namesIn = (list: readonly Resolution[]) => list.map(({ changeId }) => changeId)
const namesOf = ({ ask, later, done }: LeftToSettle) => ({
  ask: namesIn(ask),
  later: namesIn(later),
  done: namesIn(done),
})

test('what can be put back is asked about, and what builds on it waits for the answer', () => {
  const head = modelOf(application('crm'), application('erp'))
  const left = leftToSettle(
    [
      conflict('made', create('shop')),
      conflict('renamed', update('shop', { name: 'Webshop' })),
      conflict('gone', update('old', { lifecycle: 'live' })),
      conflict('words for what is gone', update('old', { name: 'Older' })),
      { ...conflict('dropped with it', update('dropped', { name: 'Older' })), reason: BUILDS_ON },
      conflict('same', update('crm', { name: 'crm' })),
      conflict('lost to a removal', update('old', { name: 'Older' }), { type: 'element.delete', id: 'old' }),
    ],
    head,
  )
  expect(namesOf(left)).toEqual({
    ask: ['made', 'words for what is gone', 'lost to a removal'],
    later: ['renamed'],
    done: ['gone', 'dropped with it', 'same'],
  })
})

test('a new record whose id somebody else took comes back beside theirs, with all that names it', () => {
  const head = modelOf(application('crm'), application('shop', { name: 'Theirs' }))
  const view = (id: string): Command => ({
    type: 'diagram.create',
    diagram: toDiagram({ id, kind: 'layer7', name: id, members: [{ id: 'shop' }] }),
  })
  const made = conflict('made', {
    type: 'transaction',
    commands: [
      { type: 'element.create', element: application('shop', { name: 'Shop' }) },
      line('a', 'shop', 'crm'),
      view('made here'),
      commandToWire(view('written down')),
    ],
  })
  const renamed = conflict('renamed', update('shop', { name: 'shop', scopes: ['shop'] }))
  expect(namesOf(leftToSettle([made, renamed], head))).toMatchObject({ ask: ['made'], later: ['renamed'] })

  const work = pendingWork()
  work.restore([made, renamed])
  const { command, swaps } = commandFor(made, { keep: 'mine' }, head)!
  const after = apply(head, command)
  expect(
    after.ok && [after.model.elements.get('shop')?.name, after.model.relations.get('a')?.sourceId],
  ).toEqual(['Theirs', 'shop-2'])
  const members = after.ok && storedForm(after.model).diagrams.map((board) => board.members)
  expect(members).toEqual([[{ id: 'shop-2' }], [{ id: 'shop-2' }]])
  settleKept(work, made, swaps)
  expect(work.unresolved().map((each) => each.command)).toEqual([
    update('shop-2', { name: 'shop', scopes: ['shop'] }),
  ])
})

const ours = update('crm', {
  name: 'CRM',
  lifecycleDates: { live: '2027-03-01', retiring: '2028-01-01' },
  owner: 'Bo',
  vendor: undefined,
})
const theirs = update('crm', {
  name: 'Customers',
  lifecycleDates: { live: '2027-01-01', retired: '2030-01-01' },
  owner: { person: 'p-1' },
})
const head = modelOf(
  application('crm', {
    name: 'Customers',
    lifecycleDates: { live: '2027-01-01', retired: '2030-01-01' },
    owner: { person: 'p-1' },
    vendor: 'V',
  }),
)

test.each<{ choice: SettleChoice; command: Command | undefined }>([
  { choice: { keep: 'theirs' }, command: undefined },
  { choice: { keep: 'mine' }, command: ours },
  { choice: { keep: 'merge', fields: ['lifecycle'] }, command: undefined },
  {
    choice: { keep: 'merge', fields: ['vendor', 'lifecycleDates/live'] },
    command: update('crm', {
      vendor: undefined,
      lifecycleDates: { live: '2027-03-01', retired: '2030-01-01' },
    }),
  },
])('the answer $choice changes the model by its own fields alone', ({ choice, command }) => {
  expect(commandFor(conflict('a', ours, theirs), choice, head)?.command).toStrictEqual(command)
})

test('fields can be chosen only between edits of one record', () => {
  const kindsOfLoss = [[theirs], [], [{ type: 'element.delete', id: 'crm' }], [theirs, update('erp', {})]]
  expect(kindsOfLoss.map((lost) => mergeable(conflict('a', ours, ...lost)) !== undefined)).toEqual([
    true,
    false,
    false,
    false,
  ])
})

test('a conflict is told field by field, part by part', () => {
  const { fields, theirs: lines } = conflictDifference(conflict('a', ours, theirs), head)
  expect(lines).toHaveLength(1)
  expect(fields).toEqual([
    { field: 'lifecycleDates/live', mine: '2027-03-01', theirs: '2027-01-01' },
    { field: 'lifecycleDates/retiring', mine: '2028-01-01', theirs: undefined },
    { field: 'lifecycleDates/retired', mine: undefined, theirs: '2030-01-01' },
    { field: 'name', mine: 'CRM', theirs: 'Customers' },
    { field: 'owner', mine: 'Bo', theirs: { person: 'p-1' } },
    { field: 'vendor', mine: undefined, theirs: 'V' },
  ])
  expect(conflictDifference(conflict('a', ours, theirs), modelOf())).toMatchObject({
    fields: [],
    refused: 'command.gone',
  })

  const named = (name: string) =>
    fromArrays({
      name: 'Sales',
      elements: [],
      relations: [],
      diagrams: [],
      roles: [{ id: 'r', name, duties: [] }],
    })
  const rename: Command = { type: 'role.update', id: 'r', patch: { name: 'Planner' } }
  expect(conflictDifference(conflict('a', rename, rename), named('Buyer')).fields).toEqual([
    { field: 'name', mine: 'Planner', theirs: 'Buyer' },
  ])
})

test('the question opens once for each new conflict, never behind a dialog or over a model that is out of date', () => {
  const work = pendingWork()
  const opened: Partial<Place>[] = []
  const closed = listeners()
  let isDialogUp = false
  const dialogs = { up: () => isDialogUp, onChange: closed.add }
  const watcher = conflictWatcher(work, (place) => opened.push(place), dialogs)
  work.gap('sales')
  const stop = watcher.watch({ scope: 'sales', indexed: () => head })
  work.restore([conflict('a', ours, theirs), conflict('gone', update('old', { lifecycle: 'live' }))])
  expect([opened.length, work.unresolved().length]).toEqual([0, 2])

  work.wasRead('sales')
  expect(opened).toEqual([{ scope: 'sales', page: 'settle' }])
  expect(namesIn(work.unresolved())).toEqual(['a'])
  work.refuse({ ...conflict('north', ours, theirs), scope: 'north' })
  expect(opened).toHaveLength(1)
  isDialogUp = true
  work.refuse(conflict('b', ours, theirs))
  expect(opened).toHaveLength(1)
  isDialogUp = false
  closed.tell()
  closed.tell()
  expect(opened).toHaveLength(2)
  stop()
  work.refuse(conflict('c', ours, theirs))
  expect(opened).toHaveLength(2)
})
