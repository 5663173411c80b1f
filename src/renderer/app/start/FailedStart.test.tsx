import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { Shell } from '#renderer/shell/sources/shell.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { FailedStart } from './FailedStart.tsx'

function open(error: unknown) {
  const [reload, report, onStartFresh] = [vi.fn(), vi.fn(), vi.fn()]
  const shell = {
    diagnostics: { report },
    hostControls: { reload },
  } as unknown as Pick<Shell, 'diagnostics' | 'hostControls'>
  render(<FailedStart error={error} shell={shell} onStartFresh={onStartFresh} />)
  return { reload, report, onStartFresh }
}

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
  const { reload, onStartFresh } = open(error)
  expect(screen.getByRole('alert').textContent).toContain(says)

  await userEvent.click(screen.getByRole('button', { name: again }))
  expect([reload.mock.calls.length, onStartFresh.mock.calls.length]).toEqual([1, 0])
  const [fresh] = screen.getAllByRole('button').filter(({ textContent }) => textContent !== again)
  await userEvent.click(fresh!)
  expect(onStartFresh).toHaveBeenCalledTimes(1)
})

test('a page of the failure that fails itself says so once', () => {
  // React says it on the console too.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Such a thing has no text of its own.
  const { report } = open(Object.create(null))
  expect(screen.getByRole('alert').textContent).not.toBe('')
  expect(report).toHaveBeenCalledTimes(1)
})
