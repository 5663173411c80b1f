import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { type ReactNode, useState } from 'react'
import { expect, test, vi } from 'vitest'

import { Button } from '../buttons/Button.tsx'
import { Dialog } from '../dialogs/Dialog.tsx'
import { PropertyRow } from '../propertyRows/PropertyRow.tsx'
import { PropertyRows } from '../propertyRows/PropertyRows.tsx'
import { DateInput } from './DateInput.tsx'

interface FormProps {
  readonly answer: () => void
  readonly children: ReactNode
}

const FORMS: readonly { form: string; draw: (props: FormProps) => ReactNode }[] = [
  {
    form: 'a dialog that is a form',
    draw: ({ answer, children }) => (
      <Dialog
        open
        title="Ending"
        onClose={() => {}}
        onSubmit={answer}
        actions={{ outcome: { label: 'Save', type: 'submit' } }}
      >
        {children}
      </Dialog>
    ),
  },
  {
    form: 'a dialog with an answer of its own',
    draw: ({ answer, children }) => (
      <Dialog
        open
        title="Ending"
        onClose={() => {}}
        actions={{ outcome: { label: 'Save', onClick: answer } }}
      >
        <div onKeyDown={({ key, ctrlKey }) => key === 'Enter' && ctrlKey && answer()}>{children}</div>
      </Dialog>
    ),
  },
  {
    form: 'a form on a page',
    draw: ({ answer, children }) => (
      <form
        onSubmit={(submission) => {
          submission.preventDefault()
          answer()
        }}
      >
        {children}
        <Button type="submit">Save</Button>
      </form>
    ),
  },
]

test.each(FORMS)('$form is not answered while a day in it is half typed', async ({ draw: Form }) => {
  const saved = vi.fn<(day: string) => void>()
  function Ending() {
    const [day, setDay] = useState('2026-12-05')
    return (
      <Form answer={() => saved(day)}>
        <DateInput aria-label="Day" value={day} onChange={setDay} />
        <input aria-label="Why" />
      </Form>
    )
  }
  render(<Ending />)
  const day = screen.getByRole<HTMLInputElement>('textbox', { name: 'Day' })
  const save = () => userEvent.click(screen.getByText('Save'))
  await userEvent.type(day, '20/11', { initialSelectionStart: 0, initialSelectionEnd: 10 })
  expect(day.getAttribute('aria-invalid')).toBeNull()

  await userEvent.keyboard('{Enter}')
  await userEvent.click(screen.getByLabelText('Why'))
  await userEvent.keyboard('{Enter}{Control>}{Enter}{/Control}')
  await save()
  expect(saved).not.toHaveBeenCalled()
  expect([document.activeElement, day.value, day.getAttribute('aria-invalid')]).toEqual([
    day,
    '20/11',
    'true',
  ])

  await userEvent.type(day, '/2026')
  await save()
  expect(saved.mock.calls).toEqual([['2026-11-20']])
})

test('a property stays open with half a day in it, also when another one is pressed', async () => {
  const write = vi.fn<(day: string) => void>()
  render(
    <PropertyRows>
      <PropertyRow label="Ends" value="2026-12-05" edit="date" onCommit={write} startOpen />
      <PropertyRow label="Vendor" value="Ortwin" edit="text" />
    </PropertyRows>,
  )
  const ends = screen.getByRole<HTMLInputElement>('textbox')
  await userEvent.type(ends, '20/11', { initialSelectionStart: 0, initialSelectionEnd: 10 })
  await userEvent.click(screen.getByRole('button', { name: /Vendor/ }))
  expect([document.activeElement, ends.value]).toEqual([ends, '20/11'])

  await userEvent.type(ends, '/2026{Enter}')
  expect(write.mock.calls).toEqual([['2026-11-20']])
})
