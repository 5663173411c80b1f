import { expect, test, vi } from 'vitest'

import { firstWeekday, monthWeeks, numericDay, shifted, weekStartOf } from './dayForms.ts'

test.each([
  { language: 'en', shown: '08/11/2026' },
  { language: 'nl', shown: '08-11-2026' },
  { language: 'de', shown: '08.11.2026' },
] as const)('a day in $language reads $shown, and its week begins on Monday', ({ language, shown }) => {
  expect(numericDay('2026-11-08', language)).toBe(shown)
  expect(firstWeekday(language)).toBe(1)
})

test('a text that is no day is shown as it is', () => {
  expect(['', 'soon', '2026-02-30'].map((text) => numericDay(text, 'en'))).toEqual(['', 'soon', '2026-02-30'])
})

test('a platform that tells nothing of weeks begins them on Monday', () => {
  vi.stubGlobal('Intl', { Locale: class {} })
  expect(weekStartOf('en-US')).toBe(1)
})

test.each([
  { from: '2026-01-31', by: { months: 1 }, to: '2026-02-28' },
  { from: '2026-03-31', by: { months: -1 }, to: '2026-02-28' },
  { from: '2026-12-28', by: { days: 7 }, to: '2027-01-04' },
  { from: '2026-01-31', by: { months: 1, days: 1 }, to: '2026-03-01' },
  { from: '9999-12-31', by: { months: 1 }, to: '9999-12-31' },
])('$from moved by $by is $to', ({ from, by, to }) => {
  expect(shifted(from, by)).toBe(to)
})

test.each([
  { day: '2021-02-10', start: 1, weeks: 4, from: '2021-02-01', to: '2021-02-28' },
  { day: '2026-03-10', start: 1, weeks: 6, from: '2026-02-23', to: '2026-04-05' },
  { day: '2026-03-10', start: 7, weeks: 5, from: '2026-03-01', to: '2026-04-04' },
])('the month of $day fills $weeks weeks that begin on $start', ({ day, start, weeks, from, to }) => {
  const rows = monthWeeks(day, start)
  expect([rows.length, rows[0]?.[0], rows.at(-1)?.at(-1)]).toEqual([weeks, from, to])
})
