import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { ShellError } from '#shared/words/shellError.ts'

import { FailedStart } from './FailedStart.tsx'

test.each([
  {
    start: 'fails',
    error: new Error('the store is odd'),
    says: 'the store is odd',
    again: 'Reload',
  },
  {
    start: 'finds its server out of reach',
    error: new ShellError('kit.state.noAnswer', { where: 'work.example' }),
    says: 'work.example does not answer. Nothing is lost.',
    again: 'Try now',
  },
])('a page whose start $start says so, with two ways on', async ({ error, says, again }) => {
  const [onReload, onStartFresh] = [vi.fn(), vi.fn()]
  render(<FailedStart error={error} onReload={onReload} onStartFresh={onStartFresh} />)
  expect(screen.getByRole('alert').textContent).toContain(says)

  await userEvent.click(screen.getByRole('button', { name: again }))
  expect([onReload.mock.calls.length, onStartFresh.mock.calls.length]).toEqual([1, 0])
  const [fresh] = screen.getAllByRole('button').filter(({ textContent }) => textContent !== again)
  await userEvent.click(fresh!)
  expect(onStartFresh).toHaveBeenCalledTimes(1)
})
