import { ThemeProvider } from '@mui/material/styles'
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import { InspectorPanel } from './InspectorPanel.tsx'

function Dock() {
  const [collapsed, setCollapsed] = useState(false)
  return (
    <ThemeProvider theme={shellTheme('light')}>
      <InspectorPanel collapsed={collapsed} onToggleCollapsed={() => setCollapsed(!collapsed)} width={320}>
        <input aria-label="Words" />
      </InspectorPanel>
    </ThemeProvider>
  )
}
test('what is typed in an inspector is there again after it was folded', async () => {
  render(<Dock />)
  await userEvent.type(screen.getByLabelText('Words'), 'half a tho')
  await userEvent.click(screen.getByRole('button', { name: 'Fold the panel' }))
  expect(screen.queryByRole('textbox')).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: 'Unfold the panel' }))
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('half a tho')
})
