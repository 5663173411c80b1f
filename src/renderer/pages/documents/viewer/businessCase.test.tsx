import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { BusinessCaseBlock } from './BusinessCaseBlock.tsx'
import { moneyFormat } from './businessCaseWords.ts'

const plain = (text: string | null | undefined) => text?.replaceAll(/\s/g, ' ')

test.each([
  ['eur', 'en-GB', -1234.5, '-€1,234'],
  ['EUR', 'nl-NL', 1234.5, '€ 1.235'],
  ['Kč', 'de-DE', 1234, 'Kč 1.234'],
  [undefined, 'en-GB', -0.4, '0'],
])('money in %s is written in %s', (currency, locale, value, written) => {
  expect(plain(moneyFormat(currency, locale)(value))).toBe(written)
})

test('a business case shows its sums, its figures and what it left out', () => {
  render(
    <BusinessCaseBlock
      body={`currency: EUR
discount rate: 10%
| Line | 2026 | 2027 |
|---|---|---|
| Build | -1000 | 5k |
| Savings | 0 | 1100 |`}
    />,
  )
  const rows = screen
    .getAllByRole('row')
    .map((row) => [...row.children].map((cell) => plain(cell.textContent)))
  expect(rows.slice(1)).toEqual([
    ['Build', '-€1,000', ''],
    ['Savings', '', '€1,100'],
    ['Net', '-€1,000', '€1,100'],
    ['Cumulative', '-€1,000', '€100'],
  ])
  expect(screen.getByText(/5k/)).toBeTruthy()
  expect(screen.getAllByRole('definition').map((figure) => figure.textContent)).toEqual([
    '€0',
    '10%',
    '0.9',
    '10%',
    '1.1×',
  ])
})

test('a text without a table of money stays as it was written', () => {
  render(<BusinessCaseBlock body="We save <b>much</b>" />)
  expect(screen.getByText('We save <b>much</b>')).toBeTruthy()
})
