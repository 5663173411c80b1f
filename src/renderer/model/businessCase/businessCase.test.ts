import { expect, test } from 'vitest'

import { businessCaseTemplate } from '../plans/businessCaseTemplate.ts'
import { computeBusinessCase } from './computeBusinessCase.ts'
import { businessCaseFence, readBusinessCase } from './readBusinessCase.ts'

const CASE = `
Currency: EUR
discount rate: 10%

| Line    | 2026 | 2027 | 2028 |
| ------- | ---: | ---: | ---: |
| Build   | -100 | 5k   |
| Savings |      | 50   | 60   | 70 |
|         | 5    |      |      |

| Criterion | Weight | Score |
|---|---|---|
| Fit  | 0.1 | 3 |
| Risk | 2   | 4 |
| Name |     | 5 |
`

test('a business case is read with all that it does not count', () => {
  expect(readBusinessCase(CASE)).toEqual({
    currency: 'EUR',
    discountRate: 0.1,
    periods: ['2026', '2027', '2028'],
    lines: [
      { name: 'Build', amounts: [-100, 0, 0] },
      { name: 'Savings', amounts: [0, 50, 60] },
    ],
    criteria: [
      { name: 'Fit', weight: 0.1, score: 3 },
      { name: 'Risk', weight: 2, score: 4 },
    ],
    unread: ['5k', '70', '5'],
  })
})

test('a business case is counted', () => {
  const figures = computeBusinessCase(readBusinessCase(CASE))
  expect(figures).toMatchObject({
    net: [-100, 50, 60],
    cumulative: [-100, -50, 10],
    totalIn: 110,
    totalOut: 100,
    roi: 0.1,
    ratio: 1.1,
    score: { total: 8.3, max: 10.5, scale: 5 },
  })
  expect(figures.npv).toBeCloseTo(-100 + 50 / 1.1 + 60 / 1.21)
  expect(figures.irr).toBeCloseTo(0.0639, 4)
  expect(figures.payback).toBeCloseTo(1 + 50 / 60)
})

test.each([
  { what: 'just pays back in cents', net: [-0.07, 0.03, 0.03, 0.01], payback: 3 },
  { what: 'begins later', net: [0, -100, 200], payback: 1.5 },
  { what: 'never costs anything', net: [0, 5], payback: 0 },
  { what: 'never pays back', net: [-5, 1], payback: undefined },
])('a case that $what has a payback of $payback', ({ net, payback }) => {
  const read = { periods: net.map(String), lines: [{ name: 'All', amounts: net }], criteria: [], unread: [] }
  expect(computeBusinessCase(read).payback).toBe(payback)
})

test('the template is found in a text, and counts nothing yet', () => {
  const body = businessCaseFence(`# Plan\r\n\r\n${businessCaseTemplate()}\r\n\r\nMore`)
  const { npv, payback, irr, roi, score } = computeBusinessCase(readBusinessCase(body ?? ''))
  expect({ npv, payback, irr, roi, score }).toEqual({ npv: 0, payback: 0 })
})

test('a table that would take minutes to draw has no lines', () => {
  const body = `${'|'.repeat(50_000)}\n|-|\n${'a|\n'.repeat(50_000)}`
  expect(readBusinessCase(body).lines).toEqual([])
})
