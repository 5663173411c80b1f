/*
 * Checks the arithmetic of views with fixed dates: how a view is made, resized and moved, and how
 * days turn into fractions and back. The cases sit mostly at limits, such as the shortest and
 * longest view, the last day inside and the first one beyond, where an error of one day would
 * show.
 */
import { expect, test } from 'vitest'

import {
  type AxisView,
  barInView,
  dayAt,
  fitView,
  fractionOf,
  keptView,
  openingView,
  scaleOf,
  viewAtScale,
  viewAround,
  viewBetween,
  viewWith,
  zoomedView,
} from './axisView.ts'

const year: AxisView = { start: '2026-01-01', days: 365 }

// Half days round up: a day beyond is centred by going back 182.5 days from 1 January 2027, which
// gives 3 July. A fitted year gets ceil(365 * 0.03) = 11 days of air on each side, so 387.
test.each<[what: string, made: AxisView | undefined, is: AxisView | undefined]>([
  ['an opening', openingView('2026-12-24'), { start: '2026-09-01', days: 365 }],
  ['an opening over the turn of a year', openingView('2026-02-28'), { start: '2025-11-01', days: 365 }],
  ['one day', fitView(['2026-06-16']), { start: '2026-06-01', days: 30 }],
  ['a year', fitView(['2026-12-31', '', '2026-01-01']), { start: '2025-12-21', days: 387 }],
  ['two hundred years', fitView(['1900-01-01', '2100-01-01']), { start: '1950-01-02', days: 36525 }],
  ['an end for ever', fitView(['9999-12-31']), undefined],
  ['a short range', viewBetween('2026-01-01', '2026-01-02'), { start: '2026-01-01', days: 28 }],
  ['the shortest', zoomedView({ start: '2026-01-01', days: 30 }, 1.25), { start: '2026-01-02', days: 28 }],
  ['its end held', zoomedView(year, 2, 1), { start: '2026-07-02', days: 183 }],
  ['today held', viewAtScale(year, 'weeks', '2026-01-01'), { start: '2026-01-01', days: 84 }],
  ['the middle held', viewAtScale(year, 'weeks', '2030-01-01'), { start: '2026-05-22', days: 84 }],
  ['a day within', viewWith(year, '2026-12-31'), year],
  ['a day beyond', viewWith(year, '2027-01-01'), { start: '2026-07-03', days: 365 }],
  [
    'a day near the start',
    viewAround({ ...year, days: 84 }, '2026-01-22'),
    { start: '2026-01-01', days: 84 },
  ],
  ['a kept length', keptView({ start: '2026-01-01', days: 1e9 }), { start: '2026-01-01', days: 36525 }],
  ['a kept text that is no day', keptView({ start: 'soon', days: 30 }), undefined],
])('the view for %s', (_what, made, is) => {
  expect(made).toEqual(is)
})

// Nearness is measured by ratio, so scales meet at the root of their product: the root of 84 * 365
// is about 175.1, which parts 175 from 176.
test.each([
  { days: 175, scale: 'weeks' },
  { days: 176, scale: 'months' },
  { days: 517, scale: 'quarters' },
  { days: 1155, scale: 'years' },
])('$days days read as $scale', ({ days, scale }) => {
  expect(scaleOf({ start: '2026-01-01', days })).toBe(scale)
})

test('each day of a hundred years lies under its own fraction, and no other beyond the ends', () => {
  const century = { start: '2000-01-01', days: 36525 }
  for (const day of ['2000-01-01', '2050-07-01', '2099-12-30', '2099-12-31']) {
    // Half a day is added to aim at the middle of the day; exactly on its start, a tiny rounding
    // error could drop the result to the day before.
    expect(dayAt(century, fractionOf(century, day) + 0.5 / century.days)).toBe(day)
  }
  expect([dayAt(year, -1), dayAt(year, 2)]).toEqual(['2026-01-01', '2026-12-31'])
})

// The last day counts in full: 31 December 2026 ends at 364 / 365 + 1 / 365 = 1 and does not run
// over, while 31 December 2025 ends at 0 and has no bar.
test.each([
  { from: undefined, to: undefined, bar: { left: 0, width: 1, runsBefore: true, runsAfter: true } },
  { from: '2026-01-01', to: '2026-12-31', bar: { left: 0, width: 1, runsBefore: false, runsAfter: false } },
  { from: '2025-01-01', to: '2025-12-31', bar: undefined },
  { from: '2027-01-01', to: undefined, bar: undefined },
])('the bar from $from to $to', ({ from, to, bar }) => {
  expect(barInView(year, from, to)).toEqual(bar)
})
