import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { type Command, transaction } from '../commands/command.ts'
import { plainCommands, plainFamily } from '../commands/plainFamily.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'
import { applyBy } from './applyCommand.ts'

const family = plainFamily('responsibilities', {
  fields: { name: true },
  settles: (said) => (said.name === undefined ? said : { ...said, name: said.name.trim() }),
  refuses: ({ next }) => (next.name ? undefined : 'command.titleEmpty'),
})
const apply = applyBy({
  ...family,
  'responsibility.remove': {
    ...family['responsibility.remove'],
    guard: (_, { id }) => (id === 'kept' ? 'command.ownedElsewhere' : undefined),
  },
})
const say = plainCommands('responsibilities')

const modelOf = (...names: string[]) =>
  fromArrays({
    name: 'Sales',
    elements: [],
    relations: [],
    diagrams: [],
    ...(names.length > 0 && { responsibilities: names.map((name) => ({ id: name.trim(), name })) }),
  })
const model = modelOf('budget', 'kept', 'hiring')
const namesAfter = (command: Command, on = model) =>
  toArrays(landsAndReturns(on, command, apply)).responsibilities?.map(({ name }) => name)

test.each<{ change: string; command: Command; names: string[] }>([
  {
    change: 'an added record stands last, in the form that the rules give it',
    command: say.add({ id: 'risk', name: ' risk ' }),
    names: ['budget', 'kept', 'hiring', 'risk'],
  },
  {
    change: 'it stands elsewhere when the command says so',
    command: { ...say.add({ id: 'risk', name: 'risk' }), at: 1 },
    names: ['budget', 'risk', 'kept', 'hiring'],
  },
  {
    change: 'an updated record keeps its place',
    command: say.update('budget', { name: 'money' }),
    names: ['money', 'kept', 'hiring'],
  },
  {
    change: 'a removed record comes back to its place',
    command: say.remove('kept'),
    names: ['budget', 'hiring'],
  },
  {
    change: 'a transaction builds on itself and is undone as one',
    command: transaction([
      say.remove('budget'),
      say.add({ id: 'budget', name: 'new' }),
      say.update('budget', { name: 'newer' }),
    ]),
    names: ['kept', 'hiring', 'newer'],
  },
  {
    change: 'a record may be called like something that every object has',
    command: say.add(JSON.parse('{"id": "__proto__", "name": "odd"}')),
    names: ['budget', 'kept', 'hiring', 'odd'],
  },
])('$change', ({ command, names }) => {
  expect(namesAfter(command)).toEqual(names)
})

test('an optional list comes with its first record and goes with its last', () => {
  expect(namesAfter(say.add({ id: 'risk', name: 'risk' }), modelOf())).toEqual(['risk'])
  expect(namesAfter(say.remove('risk'), modelOf('risk'))).toBeUndefined()
})

test.each<{ what: string; command: Command }>([
  { what: 'only what is held already', command: say.update('budget', { id: 'budget', name: 'budget ' }) },
  { what: 'nothing', command: transaction([]) },
])('a command that says $what answers the very same model', ({ command }) => {
  const answer = apply(model, command)
  expect(answer).toMatchObject({ ok: true, inverse: { type: 'transaction', commands: [] } })
  expect(answer.ok && answer.model).toBe(model)
})

const update = (patch: unknown, id = 'budget'): Command => ({ type: 'responsibility.update', id, patch })

test.each<{ what: string; command: Command; reason: string }>([
  { what: 'an id that is held', command: say.add({ id: 'budget', name: 'x' }), reason: 'command.taken' },
  { what: 'an update of nothing', command: update({ name: 'x' }, 'risk'), reason: 'command.gone' },
  { what: 'a removal of nothing', command: say.remove('risk'), reason: 'command.gone' },
  { what: 'a patch that is a list', command: update([]), reason: 'command.notAField' },
  { what: 'a new id', command: update({ id: 'risk' }), reason: 'command.notAField' },
  { what: 'a field of another kind', command: update({ constructor: 1 }), reason: 'command.notAField' },
  { what: 'what the rules of the list refuse', command: update({ name: ' ' }), reason: 'command.titleEmpty' },
  { what: 'an unknown type', command: { type: 'constructor' }, reason: 'command.unreadable' },
  { what: 'an added nothing', command: { type: 'responsibility.add' }, reason: 'command.unreadable' },
  { what: 'a transaction of nothing', command: { type: 'transaction' }, reason: 'command.unreadable' },
  {
    what: 'a transaction whose second command fails',
    command: transaction([say.remove('budget'), say.remove('budget')]),
    reason: 'command.gone',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})

test('what broke a rule before comes back as it stood', () => {
  const old = modelOf(' untrimmed ', '')
  expect(namesAfter(say.remove('untrimmed'), old)).toEqual([''])
  expect(namesAfter(say.update('', { name: 'named' }), old)).toEqual([' untrimmed ', 'named'])
  expect(namesAfter({ type: 'restore', commands: [update({ name: ' ' })] })).toEqual([' ', 'kept', 'hiring'])
})

test('a guard is asked for what is done in a session, at any depth, and never for what is put back', () => {
  const guarded = (command: Command) => apply(model, command, { guarded: true }).ok
  const removal = say.remove('kept')
  expect(guarded(removal)).toBe(false)
  expect(guarded(transaction([removal]))).toBe(false)
  expect(guarded({ ...transaction([removal]), put: true })).toBe(true)
  expect(guarded({ type: 'restore', commands: [removal] })).toBe(true)
  expect(apply(model, removal).ok).toBe(true)
})

test('the inverse belongs to the same step', () => {
  const step = { coalesce: 'step-1', undoable: false, origin: 'agent' } as const
  const removal = { type: 'responsibility.remove', id: 'risk', put: true }
  const add = say.add({ id: 'risk', name: 'risk' })
  expect(apply(model, { ...transaction([add, transaction([])], step), barrier: 'x' })).toMatchObject({
    inverse: { ...removal, ...step },
  })
})
