import { expect, test } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'

import { mayShift, slipOf } from './planSlip.ts'

const element = (id: string, more: Partial<Element>): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  ...more,
})
const elements = [
  element('new', { lifecycleDates: { live: '2026-01-31' } }),
  element('old', { lifecycleDates: { retired: '2026-03-01' } }),
  element('undated', {}),
  element('changed', { lifecycleDates: { live: '2020-01-01' } }),
  element('theirs', { ref: 'it', lifecycleDates: { live: '2026-01-01' } }),
]
const plan: Transition = {
  id: 'plan',
  number: 1,
  title: 'Move on',
  status: 'running',
  from: '2026-01-01',
  elements: [
    { elementId: 'new', role: 'introduces' },
    { elementId: 'theirs', role: 'introduces' },
    { elementId: 'undated', role: 'introduces' },
    { elementId: 'old', role: 'retires' },
    { elementId: 'gone', role: 'retires' },
    { elementId: 'changed', role: 'changes' },
  ],
  decisions: [],
  milestones: [
    { date: '2026-02-01', name: 'Trial' },
    { date: '', name: 'Some day' },
  ],
  moves: [{ unitId: 'desk', on: '2026-02-01' }],
  body: '',
}

test('what moves along with a plan has its new days', () => {
  expect(slipOf(plan, elements, 31)).toEqual({
    from: '2026-02-01',
    milestones: 1,
    lastMilestone: '2026-03-04',
    elements: [
      { id: 'new', name: 'new', phase: 'live', day: '2026-03-03' },
      { id: 'old', name: 'old', phase: 'retired', day: '2026-04-01' },
    ],
    units: 1,
  })
})

test.each([
  { days: 2_900_000, may: true },
  { days: 3_000_000, may: false },
  { days: -800_000, may: false },
  { days: 1e300, may: false },
])('moving by $days days leaves every day writable: $may', ({ days, may }) => {
  expect(mayShift(plan, elements, days)).toBe(may)
})
