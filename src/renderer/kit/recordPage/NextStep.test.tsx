/*
 * Renders NextStep and reads its buttons, lists and words as a person would find them. One test
 * presses a held action, empties the holds and presses again; the other expects closing words
 * where the question and actions would stand.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { NextStep } from './NextStep.tsx'

/**
 * The second entry has no label but counts all the same: the words expected are '2 still open'.
 */
const HOLDS = [{ label: 'No signer' }, {}]

test.each([
  { form: 'card', inline: false, lists: 1 },
  { form: 'line', inline: true, lists: 0 },
])('a held move in a $form is refused and counted while anything holds it', async ({ inline, lists }) => {
  const onPress = vi.fn<() => void>()
  const actions = [{ label: 'Accept', held: true, onPress }]
  const { rerender } = render(<NextStep inline={inline} actions={actions} holds={HOLDS} />)
  await userEvent.click(screen.getByRole('button', { name: 'Accept' }))
  expect(onPress).not.toHaveBeenCalled()
  expect(screen.getAllByText('2 still open').length).toBeGreaterThan(0)
  expect(screen.queryAllByRole('list', { name: 'Still open' })).toHaveLength(lists)

  rerender(<NextStep inline={inline} actions={actions} holds={[]} />)
  await userEvent.click(screen.getByRole('button', { name: 'Accept' }))
  // The same mock hears both presses, so one call in total means that the held press did not get
  // through.
  expect(onPress).toHaveBeenCalledTimes(1)
})

test('a record without a next move says so in place of question and actions', () => {
  render(
    <NextStep
      steps={[{ id: 'a', label: 'Proposed', state: 'done' }]}
      question="Ready?"
      actions={[{ label: 'Accept', onPress: () => {} }]}
      ended="Accepted."
    />,
  )
  expect(screen.getByRole('listitem').textContent).toBe('Proposed (done)')
  expect(screen.getByText('Accepted.')).toBeTruthy()
  expect(screen.queryByRole('button')).toBeNull()
})
