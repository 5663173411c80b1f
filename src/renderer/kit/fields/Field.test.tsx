import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { TextField } from './TextField.tsx'

test.each([
  { given: {}, said: undefined, invalid: null },
  { given: { hint: 'As people know it' }, said: 'As people know it', invalid: null },
  { given: { hint: 'As people know it', error: 'Taken' }, said: 'Taken', invalid: 'true' },
])('a field with $given is described by “$said”', ({ given, said, invalid }) => {
  render(<TextField label="Name" required value="" onChange={() => {}} {...given} />)
  const box = screen.getByRole<HTMLInputElement>('textbox', { name: 'Name' })
  const words = document.getElementById(box.getAttribute('aria-describedby') ?? '')
  expect([words?.textContent, box.getAttribute('aria-invalid'), box.required]).toEqual([said, invalid, true])
  expect(document.querySelectorAll('p')).toHaveLength(said ? 1 : 0)
})

test('a field with rows takes several lines, and every change is heard', async () => {
  const heard = vi.fn<(text: string) => void>()
  render(<TextField label="Description" rows={4} value="One" onChange={heard} />)
  await userEvent.type(screen.getByRole('textbox'), '{Enter}')
  expect(heard.mock.calls).toEqual([['One\n']])
})
