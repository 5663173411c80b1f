import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { Switch } from './Switch.tsx'

test.each([
  { state: 'live', disabled: false, heard: [[false], [false]] },
  { state: 'disabled', disabled: true, heard: [] },
])('a $state switch turns by its whole row and by the space bar', async ({ disabled, heard }) => {
  const onChange = vi.fn<(on: boolean) => void>()
  render(<Switch checked label="Pull when opening" disabled={disabled} onChange={onChange} />)
  await userEvent.click(screen.getByText('Pull when opening'))
  screen.getByRole<HTMLInputElement>('switch', { name: 'Pull when opening' }).focus()
  await userEvent.keyboard(' ')
  expect(onChange.mock.calls).toEqual(heard)
})
