import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'

import { NewViewDialog } from './NewViewDialog.tsx'

const ELEMENTS = [
  { id: 'meters', name: 'Meter register' },
  { id: 'bills', name: 'Billing' },
]

test('a view that the model draws is made once the dialog has gone, with what was typed for a drawing', async () => {
  const make = vi.fn((kind: string) => [kind, screen.queryByRole('dialog'), draftHeld()])
  function Asked() {
    const [open, setOpen] = useState(true)
    const given = { open, canDraw: true, onMake: make, onMakeDrawing() {} }
    return <NewViewDialog {...given} naming onClose={() => setOpen(false)} />
  }
  render(<Asked />)
  await userEvent.keyboard('Sketch')
  await userEvent.click(screen.getByRole('button', { name: /^Conway map/ }))
  expect(make).toHaveReturnedWith(['conway', null, false])
})

test('a drawing takes its name from what it is about, and no blank one', async () => {
  const draw = vi.fn<(name: string, about?: string) => void>()
  const given = { canDraw: true, onMake() {}, elements: ELEMENTS, onMakeDrawing: draw, onClose: () => {} }
  render(<NewViewDialog open naming about="meters" {...given} />)
  const name = screen.getByRole<HTMLInputElement>('textbox', { name: 'Name of the drawing' })
  expect(name.value).toBe('Drawing of Meter register')
  await userEvent.clear(name)
  await userEvent.type(name, '  {Enter}')
  expect(draw).not.toHaveBeenCalled()

  await userEvent.click(screen.getByRole('button', { name: 'Another' }))
  const about = screen.getByRole('combobox', { name: 'About' })
  await userEvent.click(about)
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual([
    'Billing',
    'Meter register',
  ])
  await userEvent.type(about, 'bill{Enter}')
  await userEvent.type(name, 'Sketch {Enter}')
  expect(draw.mock.calls).toEqual([['Sketch', 'bills']])
})
