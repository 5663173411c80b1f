import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { type UnderWay, useUnderWay } from './useUnderWay.tsx'

test('work under way holds the screen until it is done, also when it fails', async () => {
  const held: { underWay?: UnderWay } = {}
  function Screen() {
    const { underWay, dialog } = useUnderWay()
    held.underWay = underWay
    return dialog
  }
  render(<Screen />)
  const over: (() => void)[] = []
  const outcomes: Promise<unknown>[] = []
  const begin = (title: string, end: () => string) =>
    act(async () => {
      const work = () => new Promise<void>((done) => void over.push(done)).then(end)
      outcomes.push(held.underWay!(title, work).catch((cause: Error) => cause.message))
    })
  await begin('Opening', () => 'opened')
  await begin('Saving', () => {
    throw new Error('full')
  })

  await userEvent.keyboard('{Escape}')
  expect(screen.getByRole('dialog', { name: 'Saving' })).toBeTruthy()
  await act(async () => over[1]!())
  expect(screen.getByRole('dialog', { name: 'Opening' })).toBeTruthy()
  await act(async () => over[0]!())
  expect(screen.queryByRole('dialog')).toBeNull()
  await expect(Promise.all(outcomes)).resolves.toEqual(['opened', 'full'])
})
