import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { FieldBox } from './FieldBox.tsx'

test('a press on the label reaches the field, whose name has no asterisk', async () => {
  render(<FieldBox label="Name" required />)
  await userEvent.click(screen.getByText('Name'))
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Name' }))
})
