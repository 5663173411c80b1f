import { expect, test } from 'vitest'

import { addDays, dayOfMoment, daysBetween, isDay, parseDay, today } from './storedDays.ts'

test.each([
  ['2028-02-29', true],
  ['0099-03-01', true],
  ['2026-02-29', false],
  ['2026-13-01', false],
  ['2026-00-10', false],
  ['2026-10-00', false],
  ['2026-1-01', false],
  [' 2026-11-08', false],
  [20261108, false],
])('%j is a stored day: %s', (value, expected) => {
  expect(isDay(value)).toBe(expected)
})

test('a stored day is read as local midnight, blanks around it aside', () => {
  expect(parseDay(' 2026-11-08 ')).toEqual(new Date(2026, 10, 8))
  expect(parseDay('0099-03-01')?.getFullYear()).toBe(99)
})

test('the day of a moment is the one where the person is', () => {
  const lateEvening = new Date(2026, 10, 8, 23, 59)
  expect(today(lateEvening)).toBe('2026-11-08')
  expect(dayOfMoment(lateEvening.getTime())).toBe('2026-11-08')
})

test.each([
  ['2026-12-31', 1, '2027-01-01'],
  ['2028-03-01', -1, '2028-02-29'],
  ['2026-03-01', 365, '2027-03-01'],
  ['9999-12-31', 1, '9999-12-31'],
  ['soon', 1, 'soon'],
])('%s moved by %i days is %s', (day, count, moved) => {
  expect(addDays(day, count)).toBe(moved)
})

test('days between two days are counted with their sign', () => {
  expect(daysBetween('2026-03-01', '2026-04-01')).toBe(31)
  expect(daysBetween('2026-04-01', '2026-03-31')).toBe(-1)
})
