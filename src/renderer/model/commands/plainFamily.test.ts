import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { fromArrays, recordsIn } from '../lists/workingModel.ts'
import { transaction } from './command.ts'
import { plainCommands, type PlainList } from './plainFamily.ts'

const model = fromArrays({ name: 'Sales', elements: [], relations: [], diagrams: [] })
const text = { number: 1, title: 'x', body: '' }

test.each<{ list: PlainList; record: object; patch: object }>([
  {
    list: 'decisions',
    record: { ...text, status: 'proposed', date: '2025-01-01', signers: [{ name: { person: 'p1' } }] },
    patch: { status: 'reviewing', reason: 'x' },
  },
  {
    list: 'transitions',
    record: { ...text, status: 'draft', to: '2025-01-01', elements: [], decisions: [], milestones: [] },
    patch: { to: undefined, owner: { person: 'p1' } },
  },
  {
    list: 'experiments',
    record: { ...text, tests: ['s'], strength: { s: 'weak' }, hypothesis: 'x', outcome: 'planned' },
    patch: { strength: undefined },
  },
  { list: 'unitTypes', record: { name: 'Team', within: [], slots: [] }, patch: { top: true } },
  { list: 'roles', record: { name: 'Lead', duties: [] }, patch: { manages: true } },
  { list: 'responsibilities', record: { name: 'Budget', group: 'Money' }, patch: { group: undefined } },
  { list: 'operatingRules', record: { role: 'lead' }, patch: { role: 'owner' } },
])('$list are added, updated and removed, and all of it is undone', ({ list, record, patch }) => {
  const say = plainCommands(list)
  const add = (id: string) => say.add({ id, ...record } as never)
  const held = landsAndReturns(model, transaction([add('one'), add('two'), add('three')]))
  const changed = landsAndReturns(held, say.update('two', patch))
  const left = landsAndReturns(changed, say.remove('two'))

  expect(recordsIn(changed, list).by.get('two')).toEqual({ id: 'two', ...record, ...patch })
  expect(recordsIn(left, list).order).toEqual(['one', 'three'])
})
