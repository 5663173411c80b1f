import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { causesToCommands } from '../allCommands/listsToCommands.ts'
import { type Command, transaction } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import type { Cause } from '../kinds/cause.ts'
import type { Observation } from '../kinds/observation.ts'
import type { Solution } from '../kinds/solution.ts'
import { causeList, fromArrays, toArrays } from '../kinds/workingModel.ts'

const cause = (id: string, more: Partial<Cause> = {}): Cause => ({
  id,
  number: 1,
  title: id,
  state: 'assumed',
  body: '',
  explains: [],
  ...more,
})
const explains = (id: string) => [{ id, strength: 'normal' }] as const
const merged = [{ date: '2025-01-01', kind: 'merged', id: 'silos' }] as const
const solution: Solution = {
  id: 'teach',
  number: 1,
  title: 'Teach',
  state: 'idea',
  addresses: [{ id: 'haste', strength: 'strong' }],
  validatedWith: [],
  attempts: [],
  body: '',
  history: [],
}
const observation: Observation = {
  id: 'late',
  number: 1,
  title: 'Late',
  date: '2025-01-01',
  impact: 'minor',
  recordedBy: { name: 'Ada' },
  seen: 1,
  body: '',
  history: [],
}

const model = fromArrays({
  name: 'Sales',
  elements: [],
  relations: [],
  diagrams: [],
  observations: [observation],
  causes: [
    cause('silos'),
    cause('budgets', { explains: explains('silos') }),
    cause('old', { explains: explains('haste'), history: merged }),
    cause('haste', { root: true }),
  ],
  solutions: [solution],
})

const causes = plainCommands('causes')
const observations = plainCommands('observations')

test('a cause that only a merged one explains may become a root cause, and undo needs no leave', () => {
  const free = landsAndReturns(model, plainCommands('solutions').remove('teach'))
  const plain = landsAndReturns(free, causes.update('haste', { root: undefined }))
  expect(landsAndReturns(plain, causes.update('haste', { root: true })).causes?.get('haste')?.root).toBe(true)
})

test.each<{ what: string; command: Command; reason: string }>([
  {
    what: 'A cause that another explains cannot become a root cause',
    command: causes.update('silos', { root: true }),
    reason: 'command.rootExplained',
  },
  {
    what: 'A root cause that a solution addresses stays one',
    command: causes.update('haste', { root: undefined }),
    reason: 'command.rootAddressed',
  },
  {
    what: 'Who recorded an observation never changes',
    command: observations.update('late', { recordedBy: { name: 'Bob' } }),
    reason: 'command.recordedByFixed',
  },
  {
    what: 'A list that everybody reads cannot be cleared',
    command: causes.update('silos', { explains: undefined }),
    reason: 'command.unreadable',
  },
  {
    what: 'Nor can it hold nothing',
    command: { type: 'cause.update', id: 'silos', patch: { explains: [null] } },
    reason: 'command.unreadable',
  },
])('$what', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})

test('a merge whose survivor becomes a root cause lands in one step', () => {
  const wanted = [
    cause('silos', { root: true }),
    cause('budgets', { explains: explains('silos'), history: merged }),
    cause('haste', { root: true }),
    cause('new'),
  ]
  const changed = landsAndReturns(model, transaction(causesToCommands(model, wanted)))
  expect(causeList(changed)).toEqual(wanted)
  expect(causesToCommands(model, toArrays(model).causes?.toReversed() ?? [])).toEqual([])
})
