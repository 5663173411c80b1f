import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { DescriptionPress } from './DescriptionPress.tsx'

function Described({ locked = false }) {
  const [text, setText] = useState('Every meter.')
  return <DescriptionPress text={text} locked={locked} onChange={setText} />
}

test('a description opens to be written, and Escape goes back to what it says now', async () => {
  const around = vi.fn<() => void>()
  render(
    <div onKeyDown={({ key }) => key === 'Escape' && around()}>
      <Described />
    </div>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'Write the description: Every meter.' }))
  await screen.findByRole('textbox')
  await userEvent.keyboard(' And where it hangs.{Escape}')
  const press = screen.getByRole('button', { name: /And where it hangs/ })
  expect([document.activeElement, around.mock.calls.length]).toEqual([press, 0])
})

test('a description that stands fast while it is written goes back to being read', async () => {
  const { rerender } = render(<Described />)
  await userEvent.click(screen.getByRole('button'))
  rerender(<Described locked />)
  expect([screen.getByText('Every meter.').tagName, screen.queryByRole('textbox')]).toEqual(['P', null])
})
