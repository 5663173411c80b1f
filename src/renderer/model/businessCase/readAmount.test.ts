import { expect, test } from 'vitest'

import { readAmount, readRate } from './readAmount.ts'

test.each([
  ['', 0],
  ['1,5', 1.5],
  [',500', 0.5],
  ['0.075', 0.075],
  ['1.500', 1500],
  ['1234.567', 1234.567],
  ['1.000,50', 1000.5],
  ['1 000 000', 1_000_000],
  ['€ 500,-', 500],
  ['ca. 500', 500],
  ['one-off...500', 500],
  ['€ \u2212500', -500],
  ['–500 EUR', -500],
  ['(EUR 1.500)', -1500],
  ['€ (500)', -500],
])('the amount %j is %d', (text, amount) => {
  expect(readAmount(text)).toBe(amount)
})

test.each(['tbd', '5k', '€ 2 Mio.', 'TEUR 500', '12-15', '3 x 500', '1.12.2025', '500-', '9'.repeat(400)])(
  'the amount %j is not guessed',
  (text) => {
    expect(readAmount(text)).toBeUndefined()
  },
)

test.each([
  ['8%', 0.08],
  ['0.08', 0.08],
  ['7.125 %', 0.07125],
  ['high', undefined],
])('the rate %j is %d', (text, rate) => {
  expect(readRate(text)).toBe(rate)
})
