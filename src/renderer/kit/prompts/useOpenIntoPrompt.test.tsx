import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { DestinationQuestion } from './OpenIntoDialog.tsx'
import { type OpenIntoPrompts, useOpenIntoPrompt } from './useOpenIntoPrompt.tsx'

const question: DestinationQuestion = { file: 'Water', here: 'Metering', canGoElsewhere: false }

function drawPrompts(): OpenIntoPrompts {
  const held: { prompts?: OpenIntoPrompts } = {}
  function Prompts() {
    const { prompts, dialogs } = useOpenIntoPrompt()
    held.prompts = prompts
    return dialogs
  }
  render(<Prompts />)
  return held.prompts!
}

/** Puts a question and goes on without its answer. */
function put<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const asked: Promise<Answer>[] = []
  act(() => void asked.push(ask()))
  return asked[0]!
}

test.each<{
  place: string
  asked: Partial<DestinationQuestion>
  offer: string
  answer: string
  loses?: true
}>([
  { place: 'any new place', asked: { canGoElsewhere: true }, offer: 'Choose a place', answer: 'elsewhere' },
  {
    place: 'a place with history',
    asked: { keepsHistory: true },
    offer: 'Replace “Metering”',
    answer: 'here',
  },
  { place: 'its earlier state', asked: { puttingBack: true }, offer: 'Replace “Metering”', answer: 'here' },
  { place: 'a place without history', asked: {}, offer: 'Replace for good', answer: 'here', loses: true },
  {
    place: 'a place that is copied first',
    asked: { canSaveCopyFirst: true },
    offer: 'Save a copy of “Metering” first',
    answer: 'copyFirst',
  },
])('a file that goes to $place is offered “$offer”', async ({ asked, offer, answer, loses = false }) => {
  const prompts = drawPrompts()
  const answered = put(() => prompts.askDestination({ ...question, ...asked }))
  const press = screen.getByRole('button', { name: offer })
  expect(press.dataset['variant'] === 'danger').toBe(loses)
  await userEvent.click(press)
  expect(await answered).toBe(answer)
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('choosing the place that is open, where no history is kept, turns the answer into one that destroys', async () => {
  const prompts = drawPrompts()
  const answered = put(() => prompts.askDestination({ ...question, canGoElsewhere: true, below: 3 }))
  await userEvent.click(screen.getByRole('radio', { name: /^Replace “Metering” .*\(3\)/ }))
  const press = screen.getByRole('button', { name: 'Replace “Metering”' })
  expect(press.dataset['variant']).toBe('danger')
  await userEvent.click(press)
  expect(await answered).toBe('here')
})

test('a newer question answers the older with nothing, and cancelling answers no', async () => {
  const prompts = drawPrompts()
  const older = put(() => prompts.askDestination(question))
  const newer = put(() => prompts.confirmReplace('Billing'))
  expect(await older).toBeUndefined()
  await userEvent.keyboard('{Escape}')
  expect(await newer).toBe(false)
})
