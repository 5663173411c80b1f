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

test('a page whose start fails says so, with two ways on', async () => {
  const { reload, onStartFresh } = open(new Error('the store is odd'))
  expect(screen.getByRole('alert').textContent).toContain('the store is odd')
  await userEvent.click(screen.getByRole('button', { name: 'Reload' }))
  expect([reload.mock.calls.length, onStartFresh.mock.calls.length]).toEqual([1, 0])
  await userEvent.click(screen.getByRole('button', { name: 'Start at the organisation' }))
  expect(onStartFresh).toHaveBeenCalledTimes(1)
})

test('a page whose server is away says so, and loads itself again only once there is an answer', async () => {
  const asked = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('still away'))
  asked.mockImplementation(async () => Response.json({ reason: 'auth' }, { status: 401 }))
  const server = 'https://work.example'
  const { reload } = open(new ShellError('kit.state.noAnswer', { where: 'work.example', server }))
  expect(screen.getByRole('alert').textContent).toContain('work.example does not answer.')

  await userEvent.click(screen.getByRole('button', { name: 'Try now' }))
  expect([asked.mock.calls.length, reload.mock.calls.length]).toEqual([1, 0])
  await userEvent.click(screen.getByRole('button', { name: 'Try now' }))
  await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(1))
})

test('a page of the failure that fails itself says so once', () => {
  // React says it on the console too.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Such a thing has no text of its own.
  const { report } = open(Object.create(null))
  expect(screen.getByRole('alert').textContent).not.toBe('')
  expect(report).toHaveBeenCalledTimes(1)
})
