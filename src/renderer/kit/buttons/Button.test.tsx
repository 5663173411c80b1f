import { fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import type { FormEvent } from 'react'
import { expect, test, vi } from 'vitest'

import { Button } from './Button.tsx'
import { CopyButton } from './CopyButton.tsx'
import { IconButton } from './IconButton.tsx'

test.each([
  { state: 'live', given: { reason: '' }, sent: 1 },
  { state: 'refused', given: { reason: 'Nothing has changed.' }, sent: 0 },
  { state: 'working', given: { working: true }, sent: 0 },
])(
  'a $state submit button sends its form $sent times, by key, pointer and Enter in a field alike',
  async (row) => {
    const pressed = vi.fn<() => void>()
    const submitted = vi.fn<(submission: FormEvent) => void>((submission) => submission.preventDefault())
    render(
      <form onSubmit={submitted}>
        <input />
        <Button type="submit" onClick={pressed} {...row.given}>
          Save
        </Button>
      </form>,
    )
    const ways = [
      () => userEvent.type(screen.getByRole('textbox'), '{Enter}'),
      () => userEvent.click(screen.getByRole('button')),
      () => userEvent.keyboard('{Enter}'),
      () => userEvent.keyboard(' '),
    ]
    for (const press of ways) await press()

    expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Save' }))
    expect([pressed.mock.calls.length, submitted.mock.calls.length]).toEqual([row.sent * 4, row.sent * 4])
  },
)

test('a button that becomes refused keeps the focus, and says why when it is reached', async () => {
  const { rerender } = render(<Button>Sign</Button>)
  await userEvent.tab()
  rerender(<Button reason="Two points are still open.">Sign</Button>)
  expect(document.activeElement).toBe(screen.getByRole('button'))
  expect(screen.getByRole('button').getAttribute('aria-disabled')).toBe('true')

  await userEvent.hover(screen.getByRole('button'))
  expect((await screen.findByRole('tooltip')).textContent).toBe('Two points are still open.')
})

test('a reason beside the button describes it', () => {
  render(
    <Button reason="Two points are still open." reasonAt="beside">
      Sign
    </Button>,
  )
  const reason = screen.getByText('Two points are still open.')
  expect(screen.getByRole('button').getAttribute('aria-describedby')).toBe(reason.id)
})

test.each([
  { given: {}, tooltip: 'Undo' },
  { given: { tip: 'Undo the last step' }, tooltip: 'Undo the last step' },
  { given: { tip: 'Undo the last step', reason: 'nothing to undo' }, tooltip: 'Undo: nothing to undo' },
])('an icon button keeps its name while its tooltip says “$tooltip”', async ({ given, tooltip }) => {
  render(
    <IconButton label="Undo" {...given}>
      <svg />
    </IconButton>,
  )
  await userEvent.hover(screen.getByRole('button', { name: 'Undo' }))
  expect((await screen.findByRole('tooltip')).textContent).toBe(tooltip)
  expect(screen.getByRole('button', { name: 'Undo' })).toBeTruthy()
})

test('a tooltip does not lie over what somebody writes', async () => {
  render(
    <>
      <Button title="Ctrl+I">Italic</Button>
      <input />
    </>,
  )
  await userEvent.hover(screen.getByRole('button'))
  await screen.findByRole('tooltip')
  fireEvent.input(screen.getByRole('textbox'), { target: { value: 'W' } })
  expect(screen.queryByRole('tooltip')).toBeNull()
})

test('a text that could not be copied is not told as copied', async () => {
  const copyText = vi.fn(async () => {}).mockRejectedValueOnce(new Error('denied'))
  render(<CopyButton text="secret" copyText={copyText} label="Copy" copied="Copied" />)
  await userEvent.click(screen.getByRole('button', { name: 'Copy' }))
  await userEvent.click(await screen.findByRole('button', { name: 'Copying failed' }))
  expect(await screen.findByRole('button', { name: 'Copied' })).toBeTruthy()
})
