import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'

import { Dialog } from '../dialogs/Dialog.tsx'
import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { DateInput } from '../fields/DateInput.tsx'
import { TextInput } from '../fields/TextInput.tsx'
import { PropertyRow } from '../propertyRows/PropertyRow.tsx'
import { PropertyRows } from '../propertyRows/PropertyRows.tsx'
import { PressName } from '../tabs/PressName.tsx'
import { draftHeld } from './heldDrafts.ts'
import { leaveWithDrafts } from './leaveWithDrafts.ts'

const CLASSES = { heading: '', press: '', field: '', refused: '' }

const FIELDS: readonly { field: string; draw: (write: (text: string) => void) => ReactNode }[] = [
  {
    field: 'a property',
    draw: (write) => (
      <PropertyRows>
        <PropertyRow label="Vendor" edit="text" onCommit={write} startOpen />
      </PropertyRows>
    ),
  },
  {
    field: 'a name',
    draw: (write) => (
      <PressName heading="h1" classes={CLASSES} name="Billing" onRename={write} renameRequest renameAtOnce />
    ),
  },
  { field: 'half a day', draw: (write) => <DateInput autoFocus value="" onChange={write} /> },
  {
    field: 'a form',
    draw: (write) => (
      <Dialog open title="New" onClose={() => {}} onSubmit={() => write('')}>
        <TextInput aria-label="Name" autoFocus />
      </Dialog>
    ),
  },
]

test.each(FIELDS)('words typed in $field stay while the person is asked about them', async ({ draw }) => {
  const [written, left] = [vi.fn<(text: string) => void>(), vi.fn<() => void>()]
  const leave = () => act(() => leaveWithDrafts(left))
  render(
    <>
      {draw(written)}
      <DraftQuestion />
    </>,
  )
  expect(draftHeld()).toBe(false)
  await userEvent.keyboard('12')
  leave()
  await userEvent.click(screen.getByText('Keep writing'))
  await userEvent.keyboard('3')
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('123')

  leave()
  await userEvent.click(screen.getByText('Leave without saving'))
  expect([written.mock.calls, left.mock.calls]).toEqual([[], [[]]])
})

test('a form guards words that are there until it is answered, and again where the answer failed', async () => {
  const draw = (error?: string) => (
    <Dialog open title="New" error={error} onClose={() => {}} onSubmit={() => {}}>
      <TextInput aria-label="Name" autoFocus />
    </Dialog>
  )
  const { rerender } = render(draw())
  await userEvent.keyboard('S{Backspace}')
  expect(draftHeld()).toBe(false)
  await userEvent.keyboard('Sales')
  expect(draftHeld()).toBe(true)
  await userEvent.keyboard('{Enter}')
  expect(draftHeld()).toBe(false)
  rerender(draw('No connection'))
  expect(draftHeld()).toBe(true)
})
