import { ThemeProvider } from '@mui/material/styles'
import { fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import { InspectorPanel } from './InspectorPanel.tsx'
import { PanelResizer } from './PanelResizer.tsx'

function Dock() {
  const [width, setWidth] = useState(320)
  const [collapsed, setCollapsed] = useState(false)
  return (
    <ThemeProvider theme={shellTheme('light')}>
      <PanelResizer kind="inspector" side="right" width={width} onWidth={setWidth} label="Width" />
      <InspectorPanel collapsed={collapsed} onToggleCollapsed={() => setCollapsed(!collapsed)} width={width}>
        <input aria-label="Words" />
      </InspectorPanel>
    </ThemeProvider>
  )
}
const seam = () => screen.getByRole('separator')
const width = () => Number(seam().getAttribute('aria-valuenow'))

test('the seam follows keys and pointer within its limits, and Escape puts the width back', async () => {
  render(<Dock />)
  seam().focus()
  await userEvent.keyboard('{ArrowLeft}{Shift>}{ArrowLeft}{/Shift}')
  expect(width()).toBe(360)
  fireEvent.pointerDown(seam(), { button: 0, clientX: 500 })
  fireEvent.pointerMove(seam(), { clientX: 0 })
  expect(width()).toBe(520)
  fireEvent.keyDown(window, { key: 'Escape' })
  expect(width()).toBe(360)
  await userEvent.keyboard('{Home}')
  expect(width()).toBe(320)
})

test('what is typed in an inspector is there again after it was folded', async () => {
  render(<Dock />)
  await userEvent.type(screen.getByLabelText('Words'), 'half a tho')
  await userEvent.click(screen.getByRole('button', { name: 'Fold the panel' }))
  expect(screen.queryByRole('textbox')).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: 'Unfold the panel' }))
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('half a tho')
})
