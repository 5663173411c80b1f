import { expect, test } from 'vitest'

import type { Finding } from '../checks/finding.ts'
import type { Relation } from '../kinds/relation.ts'
import type { DateFinding } from '../plans/dateFindings.ts'
import { checkMarkFor, checkMarksHere, splitMarked } from './checkMarks.ts'
import type { AnyFinding } from './findingKeys.ts'

const about = (key: Finding['key'], more: Partial<Finding> = {}): Finding => {
  return { key, scope: 'a', id: 'crm', name: 'CRM', ...more }
}
const overdue = (detail: string): DateFinding => {
  return { kind: 'planOverdue', subject: 'transition', id: 'move', name: 'Move', detail }
}
const flow: Relation = { id: 'f', type: 'flow', sourceId: 'crm', targetId: 'erp' }
const overLimit: AnyFinding = { kind: 'overLimit', unitId: 'crm', owns: 2, limit: 1 }

test.each<{ what: string; accepted?: AnyFinding; finding: AnyFinding; checkedIn?: string; shown: boolean }>([
  { what: 'one that its own scope accepts', finding: about('check.drift'), shown: false },
  {
    what: 'the same in another scope',
    accepted: about('check.drift'),
    finding: about('check.drift', { scope: 'b' }),
    shown: true,
  },
  { what: 'one that has to be put right', finding: about('check.conflict'), shown: true },
  {
    what: 'one that came to be about more',
    accepted: about('check.offeredNotShared', { fields: ['x'] }),
    finding: about('check.offeredNotShared', { fields: ['x', 'y'] }),
    shown: true,
  },
  { what: 'a plan late where it was checked', finding: overdue('2030-01-01'), checkedIn: 'a', shown: false },
  {
    what: 'a plan of the same id in another scope',
    finding: overdue('2030-01-01'),
    checkedIn: 'b',
    shown: true,
  },
  {
    what: 'a plan late anew',
    accepted: overdue('2030-01-01'),
    finding: overdue('2030-02-01'),
    checkedIn: 'a',
    shown: true,
  },
  {
    what: 'an interface, whichever scope marks it',
    finding: { kind: 'undeclared', flow, from: 'x', to: 'y' },
    checkedIn: 'b',
    shown: false,
  },
  {
    what: 'a unit over its limit, on the Conway map too',
    accepted: about('check.unitOverLimit'),
    finding: overLimit,
    shown: false,
  },
])('a finding shows: $what, $shown', ({ accepted, finding, checkedIn, shown }) => {
  const mark = checkMarkFor(accepted ?? finding, { on: '2030-01-02' })
  const item = { finding, ...(checkedIn !== undefined && { checkedIn }) }
  const split = splitMarked([item], [{ scope: 'a', mark }], (each) => each)
  expect(split).toEqual(
    shown ? { shown: [item], marked: [] } : { shown: [], marked: [{ item, scope: 'a', mark }] },
  )
})

test('a reason is kept when there is one', () => {
  const reasonOf = (reason: string) => checkMarkFor(about('check.drift'), { on: '2030-01-02', reason }).reason
  expect([reasonOf(' On purpose '), reasonOf('  ')]).toEqual(['On purpose', undefined])
})

test('the open scope tells its own marks, and the index those of all others', () => {
  const mark = (key: string) => ({ check: 'check.drift', key, on: '2030-01-02' })
  const kept = {
    checkMarks: () => [
      { scope: 'a', mark: mark('taken back') },
      { scope: 'b', mark: mark('crm') },
    ],
  }
  expect(checkMarksHere(kept, 'a', { checkMarks: [mark('new')] })).toEqual([
    { scope: 'b', mark: mark('crm') },
    { scope: 'a', mark: mark('new') },
  ])
})
