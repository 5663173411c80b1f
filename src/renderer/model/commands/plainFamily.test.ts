import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { KINDS, RECORD_LIST_NAMES } from '../kinds/recordLists.ts'
import { fromArrays, type Model, recordsIn } from '../kinds/workingModel.ts'
import { type Command, transaction } from './command.ts'
import { plainCommands, type PlainList } from './plainFamily.ts'

const model = fromArrays({
  name: 'Sales',
  elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
  relations: [],
  diagrams: [],
})
const text = { number: 1, title: 'x', body: '' }
const block = (id: string) => ({ scope: '', id })

const families: { list: PlainList; record: object | ((id: string) => object); patch: object }[] = [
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
  {
    list: 'observations',
    record: { ...text, date: '2025-01-01', recordedBy: 'Ada', history: [] },
    patch: { seen: 3 },
  },
  { list: 'causes', record: { ...text, state: 'assumed', explains: [] }, patch: { root: true } },
  {
    list: 'solutions',
    record: {
      ...text,
      state: 'idea',
      addresses: [],
      validatedWith: [],
      attempts: [],
      history: [],
      benefit: 'low',
    },
    patch: { benefit: undefined, addresses: [{ id: 'silos' }] },
  },
  {
    list: 'assignments',
    record: { unitId: 'desk', roleId: 'lead', person: { person: 'ada' } },
    patch: { until: '2025-01-01' },
  },
  {
    list: 'principles',
    record: { title: 'x', status: 'accepted', aspects: [{ id: 'a', number: 1 }], lastAspect: 1, groups: [] },
    patch: { status: 'retired' },
  },
  {
    list: 'citations',
    record: { about: { kind: 'element', id: 'crm' }, principle: block('once'), stance: 'supports' },
    patch: { reason: 'x' },
  },
  {
    list: 'evaluations',
    record: (id) => ({ id: `-~${id}`, block: block(id), contexts: [], options: ['buy'], coverage: {} }),
    patch: { chosen: 'buy' },
  },
]

test.each(families)('$list are added, updated and removed, and all of it is undone', (family) => {
  const { list, record, patch } = family
  const say = plainCommands(list)
  const rows = ['one', 'two', 'three'].map((id) => ({
    id,
    ...(typeof record === 'function' ? record(id) : record),
  }))
  const [one, two, three] = rows.map(({ id }) => id)
  const held = landsAndReturns(model, transaction(rows.map((row) => say.add(row as never))))
  const changed = landsAndReturns(held, say.update(two!, patch))
  const left = landsAndReturns(changed, say.remove(two!))

  expect(recordsIn(changed, list).by.get(two!)).toEqual({ ...rows[1], ...patch })
  expect(recordsIn(left, list).order).toEqual([one, three])
})

test('every list with these commands is among them', () => {
  const plain = RECORD_LIST_NAMES.filter((list) => KINDS[list].commands !== 'own')
  expect(new Set(families.map(({ list }) => list))).toEqual(new Set(plain))
})

test('undo leaves alone what a patch only repeated, for others may have changed it since', () => {
  const lands = (on: Model, command: Command) => {
    const answer = apply(on, command)
    if (!answer.ok) throw new Error(answer.reason)
    return answer
  }
  const say = plainCommands('responsibilities')
  const held = lands(model, say.add({ id: 'pay', name: 'Pay', group: 'Money' })).model
  const mine = lands(held, say.update('pay', { name: 'Payment', group: 'Money' }))
  const theirs = lands(mine.model, say.update('pay', { group: 'People' }))
  const { by } = recordsIn(lands(theirs.model, mine.inverse).model, 'responsibilities')
  expect(by.get('pay')).toEqual({ id: 'pay', name: 'Pay', group: 'People' })
})

test('nothing lands that would stop every screen that reads its lists, though somebody says that it stood so', () => {
  const say = plainCommands('observations')
  const seen = { id: 'ob', ...text, date: '2025-01-01', recordedBy: 'Ada', history: [] }
  const held = landsAndReturns(model, say.add(seen as never))
  const unreadable = { ok: false, reason: 'command.unreadable' }
  for (const put of [false, true]) {
    const broken = { ...say.add({ ...seen, history: undefined } as never), put }
    expect(apply(model, broken)).toMatchObject(unreadable)
    expect(apply(held, { ...say.update('ob', { history: [null] } as never), put })).toMatchObject(unreadable)
  }
})
