import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { SnapshotDialog } from './SnapshotDialog.tsx'

test('a snapshot takes the suggested message until the person writes one, which no suggestion replaces', async () => {
  const onTake = vi.fn<(message: string) => void>()
  const dialog = (draft: string) => (
    <SnapshotDialog open keeping suggested draft={draft} onCancel={() => {}} onTake={onTake} />
  )
  const { rerender } = render(dialog('One change'))
  rerender(dialog('Two changes'))
  const box = screen.getByRole<HTMLTextAreaElement>('textbox')
  expect(box.value).toBe('Two changes')

  await userEvent.clear(box)
  await userEvent.type(box, '  ')
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Record snapshot' }).disabled).toBe(true)
  await userEvent.type(box, 'Before the move ')
  rerender(dialog('Three changes'))
  await userEvent.click(screen.getByRole('button', { name: 'Record snapshot' }))
  expect(onTake.mock.calls).toEqual([['Before the move']])
})
