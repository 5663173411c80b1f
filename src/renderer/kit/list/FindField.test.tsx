/*
 * Checks two Escapes in a row in a find field that stands inside an element listening for keys.
 * The page stores the text, since the field draws only the value it is given.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { FindField } from './FindField.tsx'

test('Escape clears what was typed, and only then leaves to what lies around', async () => {
  const heard = vi.fn<(key: string) => void>()
  function Page() {
    const [text, write] = useState('')
    return (
      <div onKeyDown={(press) => heard(press.key)}>
        <FindField label="Find" value={text} onChange={write} />
      </div>
    )
  }
  render(<Page />)
  const box = screen.getByRole('searchbox', { name: 'Find' })
  await userEvent.type(box, 'crm{Escape}')
  expect(box).toHaveProperty('value', '')
  // The typed letters do reach the element around the field; this Escape was claimed and does not.
  expect(heard).not.toHaveBeenCalledWith('Escape')

  await userEvent.keyboard('{Escape}')
  expect(heard).toHaveBeenCalledWith('Escape')
})
