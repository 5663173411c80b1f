import { expect, test } from 'vitest'

import { carriedPlan } from './carriedPlan.ts'

const milestones = [
  { name: 'Live', date: '2030-06-01' },
  { name: 'Someday', date: '' },
  { name: 'Start', date: '2030-01-01' },
]
const plan = { number: 7, title: 'Meters', milestones }

test.each([
  { day: '2030-01-01', detail: 'TR-0007 Meters: Start', at: 1, leads: ['2030-06-01'] },
  { day: '2030-03-01', detail: 'TR-0007 Meters', at: 2, leads: ['2030-01-01', '2030-06-01'] },
  { day: '2029-01-01', detail: 'TR-0007 Meters', at: 1, leads: ['2030-01-01'] },
  { day: '2031-01-01', detail: 'TR-0007 Meters', at: 2, leads: ['2030-06-01'] },
])('on $day a plan stands at $at of its 2 milestones', ({ day, detail, at, leads }) => {
  const went: string[] = []
  const said = carriedPlan(plan, day, (to) => went.push(to))
  said.position?.onPrevious?.()
  said.position?.onNext?.()
  expect({ detail: said.detail, at: said.position?.at, total: said.position?.total, went }).toEqual({
    detail,
    at,
    total: 2,
    went: leads,
  })
})

test('a plan without dated milestones has no position', () => {
  expect(carriedPlan({ ...plan, milestones: [] }, '2030-01-01', () => {})).toEqual({
    detail: 'TR-0007 Meters',
  })
})
