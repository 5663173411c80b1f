import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { ClaimsAnswer } from '../answers/sheetClaims.ts'
import type { SheetAuthor } from './author.ts'
import { EmptySheet } from './EmptySheet.tsx'

const author = {
  addArea: vi.fn(() => 'new'),
  addJourney: vi.fn(() => undefined),
  made: vi.fn<SheetAuthor['made']>(),
}
const claimsOf = (...ids: readonly string[]): ClaimsAnswer => ({
  choices: ids.map((id) => ({ id, label: id })),
  claim: vi.fn<ClaimsAnswer['claim']>(),
})

test('an empty sheet offers the ways to begin that there are', () => {
  const { rerender } = render(<EmptySheet />)
  expect(screen.queryAllByRole('button')).toEqual([])
  rerender(<EmptySheet author={author} claims={claimsOf()} />)
  expect(screen.getAllByRole('button')).toHaveLength(2)
  fireEvent.click(screen.getByRole('button', { name: 'New area' }))
  expect(author.made).toHaveBeenCalledWith('new')
})

test('a function of a scope above is taken up by picking it', () => {
  const claims = claimsOf('sell')
  render(<EmptySheet author={author} claims={claims} />)
  fireEvent.click(screen.getByRole('button', { name: 'Take from above' }))
  fireEvent.click(screen.getByRole('option', { name: 'sell' }))
  expect(claims.claim).toHaveBeenCalledWith('sell')
  expect(screen.getByRole('button', { name: 'Take from above' })).toBeTruthy()
})
