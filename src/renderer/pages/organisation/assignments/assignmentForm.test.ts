import { expect, test } from 'vitest'

import { holds } from '../../../../../test/drivers/organisationOf.ts'
import { assignmentPatch, formOf, shareAfter, shareFrom } from './assignmentForm.ts'
import { endDay } from './EndOn.tsx'

test.each([
  ['50', 0.5],
  ['50 %', 0.5],
  ['12,5', 0.13],
  ['100', undefined],
  ['99.5', undefined],
  ['', undefined],
  ['0.4', undefined],
  ['half', undefined],
])('a share of “%s” is kept as %s', (text, share) => {
  expect(shareFrom(text)).toBe(share)
})

test('a correction says only what it changes, and leaves a share that nobody touched as exact as it was', () => {
  const held = holds('ada', 'lead', 'desk', { share: 1 / 3, until: '2030-12-31', acting: true })
  const form = formOf({ mode: 'edit', assignment: held }, '2030-01-01')
  expect(assignmentPatch(held, form)).toEqual({})
  expect(assignmentPatch(held, { ...form, acting: false, until: '' })).toEqual({
    until: undefined,
    acting: undefined,
  })
  expect(assignmentPatch(held, { ...form, share: '34', person: 'bob' })).toEqual({
    share: 0.34,
    person: { person: 'bob' },
  })
  expect(assignmentPatch(held, { ...form, person: 'bob' }, '2030-06-30')).toEqual({
    person: { person: 'bob' },
    until: '2030-06-30',
    endedByLeaving: { until: '2030-12-31' },
  })
})

test('only what goes beyond all of somebody’s time is told', () => {
  expect([shareAfter(0.8, '30'), shareAfter(0.8, '20'), shareAfter(0.1, '')]).toEqual([110, undefined, 110])
})

test.each([
  { looking: '2030-06-01', from: undefined, offered: '2030-05-31' },
  { looking: '2029-06-01', from: undefined, offered: '2030-01-01' },
  { looking: '2030-01-01', from: '2030-03-01', offered: '2030-03-01' },
])('looking at $looking, an assignment from $from may end on $offered', ({ looking, from, offered }) => {
  expect(endDay(holds('ada', 'lead', 'desk', from ? { from } : {}), looking, '2030-01-01')).toBe(offered)
})
