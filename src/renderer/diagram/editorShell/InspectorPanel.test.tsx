/*
 * Checks that folding the inspector hides its content without unmounting it, and that the keyboard
 * focus lands on the button that undoes the last press. A small holder keeps the folded state, as
 * the panel leaves that to its parent.
 */
import { ThemeProvider } from '@mui/material/styles'
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { shellTheme } from '#renderer/kit/theme/shellTheme.ts'

import { InspectorPanel } from './InspectorPanel.tsx'

function Dock() {
  const [collapsed, setCollapsed] = useState(false)
  return (
    <ThemeProvider theme={shellTheme('light')}>
      <InspectorPanel collapsed={collapsed} onToggleCollapsed={() => setCollapsed(!collapsed)} width={320}>
        <Panel kind="Application" name="Billing">
          <input aria-label="Words" />
        </Panel>
      </InspectorPanel>
    </ThemeProvider>
  )
}
/**
 * Throws when no button or more than one has the name, so each use also checks that a single fold
 * button can be reached.
 */
const press = (name: string) => screen.getByRole('button', { name })

test('folding an inspector keeps what is typed in it, and moves the focus along', async () => {
  render(<Dock />)
  await userEvent.type(screen.getByLabelText('Words'), 'half a tho')
  await userEvent.click(press('Fold the panel'))
  // The role query passes over hidden elements, so null means out of sight; the field itself is
  // still mounted.
  expect(screen.queryByRole('textbox')).toBeNull()
  expect(document.activeElement).toBe(press('Unfold the panel'))
  await userEvent.click(press('Unfold the panel'))
  expect(document.activeElement).toBe(press('Fold the panel'))
  // An input mounted afresh would be empty here.
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('half a tho')
})
