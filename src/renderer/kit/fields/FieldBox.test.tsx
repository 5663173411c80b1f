import MenuItem from '@mui/material/MenuItem'
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { FieldBox } from './FieldBox.tsx'

test('a press on the label reaches the field, whose name has no asterisk', async () => {
  render(<FieldBox label="Name" required />)
  await userEvent.click(screen.getByText('Name'))
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Name' }))
})

test('a select is named by its label', () => {
  render(
    <FieldBox label="Owner" select value="metering">
      <MenuItem value="metering">Metering team</MenuItem>
    </FieldBox>,
  )
  expect(screen.getByRole('combobox', { name: /^Owner/ }).textContent).toBe('Metering team')
})

test.each([
  { given: { label: '', variant: 'standard' }, labels: 0, blocks: 0 },
  { given: { label: '' }, labels: 0, blocks: 1 },
  { given: { label: 'Name', variant: 'standard' }, labels: 1, blocks: 1 },
] as const)('a field with $given has $labels labels in $blocks blocks', ({ given, labels, blocks }) => {
  render(<FieldBox {...given} />)
  expect(document.querySelectorAll('label')).toHaveLength(labels)
  expect(document.querySelectorAll('.kit-field-box')).toHaveLength(blocks)
})
