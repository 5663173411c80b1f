/*
 * Checks how a key picks and sums its values, and what pressing one of them reports.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { KeyStrip } from './KeyStrip.tsx'
import { keyValues } from './keyValues.ts'

/**
 * Ids are positions in the list, so a result shows which value went where.
 */
const valued = (...counts: (number | undefined)[]) =>
  counts.map((count, at) => ({ id: `${at}`, label: `Value ${at}`, ...(count !== undefined && { count }) }))

// With 3, 9, 8, 7, 6, 5, 4 the five largest stay and the others become 4 + 3 = 7. Without counts
// the order given is kept and the sum is 0.
test.each([
  { values: valued(3, 9, 8, 7, 6, 5), stand: ['1 9', '2 8', '3 7', '4 6', '5 5', '0 3'] },
  { values: valued(3, 9, 8, 7, 6, 5, 4), stand: ['1 9', '2 8', '3 7', '4 6', '5 5', 'other 7'] },
  { values: valued(...Array(7)), stand: ['0 -', '1 -', '2 -', '3 -', '4 -', 'other 0'] },
])('a key of $values.length values has the largest, and the rest as one', ({ values, stand }) => {
  expect(keyValues(values, 'Other').map(({ id, count }) => `${id} ${count ?? '-'}`)).toEqual(stand)
})

test('pressing a value answers it, and pressing it again answers nothing', async () => {
  const onPress = vi.fn<(id?: string) => void>()
  // `pressed` stays "0" through both clicks, since the strip leaves that state to its owner.
  render(<KeyStrip title="Owner" values={valued(2, 1)} pressed="0" onPress={onPress} />)
  await userEvent.click(screen.getByRole('button', { name: 'Value 1 1' }))
  await userEvent.click(screen.getByRole('button', { name: 'Value 0 2', pressed: true }))
  expect(onPress.mock.calls).toEqual([['1'], [undefined]])
})
