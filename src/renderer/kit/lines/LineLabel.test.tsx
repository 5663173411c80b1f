/*
 * Checks how the words of a line are cut, first on the bare functions and then on a drawn label,
 * which must keep the full text in its title.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { LineLabel } from './LineLabel.tsx'
import { howWords, labelWords } from './lineWords.ts'

const letters = (count: number) => 'x'.repeat(count)

// In the second row the blank at 30 lies late enough to cut there. In the third it lies at 10, so
// the cut falls at 55: 10 letters, the blank and 44 more.
test.each([
  { words: letters(56), shown: letters(56) },
  { words: `${letters(30)} ${letters(30)}`, shown: `${letters(30)}…` },
  { words: `${letters(10)} ${letters(50)}`, shown: `${letters(10)} ${letters(44)}…` },
])('a label of $words.length characters shows $shown.length of them', ({ words, shown }) => {
  expect(labelWords(words)).toBe(shown)
})

test('how a line speaks stands in brackets, cut after 17 characters', () => {
  expect(howWords(letters(18))).toBe(`[${letters(18)}]`)
  expect(howWords(letters(19))).toBe(`[${letters(17)}…]`)
})

test('a label that is cut says all of it in its tooltip', () => {
  render(<LineLabel words={letters(60)} number={3} />)
  expect(screen.getByTitle(letters(60))).toBeTruthy()
  expect(screen.getByRole('img', { name: 'Line 3' })).toBeTruthy()
})
