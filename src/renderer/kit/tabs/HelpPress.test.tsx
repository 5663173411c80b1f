import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { HelpPlaceProvider } from './helpPlace.ts'
import { HelpPress } from './HelpPress.tsx'

test('the help opens at its section, and nothing is drawn where there is none', async () => {
  const open = vi.fn<(at: string) => void>()
  render(<HelpPress at="plans" about="plans" />)
  expect(screen.queryByRole('button')).toBeNull()

  render(
    <HelpPlaceProvider value={open}>
      <HelpPress at="plans" about="plans" />
    </HelpPlaceProvider>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'Help on plans' }))
  expect(open.mock.calls).toEqual([['plans']])
})
