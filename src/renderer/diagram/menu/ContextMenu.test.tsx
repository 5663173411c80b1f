/*
 * Renders ContextMenu through a small board and checks its keyboard, pointer and focus behaviour
 * from the outside. openMenu mounts the board, opens the menu from its button and hands back the
 * onSelect mock, which the tests read through picked. The tests find rows by role and accessible
 * name, so a wrong role or label fails them too.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { CanvasMenuItem } from './canvasMenu.ts'
import { ContextMenu } from './ContextMenu.tsx'

/**
 * One item of each sort: a plain row with keys, a submenu with one ticked and one unticked row, a
 * divider, a refused row with its reason, and a dangerous one.
 */
const ITEMS: readonly CanvasMenuItem[] = [
  { id: 'rename', label: 'Rename', action: 'rename', shortcut: 'F2' },
  {
    id: 'lifecycle',
    label: 'Lifecycle',
    children: [
      { id: 'live', label: 'Live', action: 'set-lifecycle', checked: true },
      { id: 'retired', label: 'Retired', action: 'set-lifecycle', checked: false },
    ],
  },
  { id: 'line', label: '', divider: true },
  { id: 'paste', label: 'Paste', action: 'paste', disabled: true, disabledReason: 'Nothing was copied.' },
  { id: 'delete', label: 'Delete', action: 'delete', danger: true },
]

function openMenu({ pointer = false, onSelect = vi.fn<(item: CanvasMenuItem) => void>() } = {}) {
  function Board() {
    const [open, setOpen] = useState(false)
    return (
      <>
        <button type="button" onClick={() => setOpen(true)}>
          crm
        </button>
        <ContextMenu
          open={open}
          position={{ x: 10, y: 20 }}
          items={ITEMS}
          onSelect={onSelect}
          onClose={() => setOpen(false)}
          pointer={pointer}
        />
      </>
    )
  }
  render(<Board />)
  // fireEvent.click moves no focus by itself, so the button is focused by hand. The menu remembers
  // the focused element when it mounts, and the first test expects the focus back on this button.
  screen.getByText('crm').focus()
  fireEvent.click(screen.getByText('crm'))
  return onSelect
}
const row = (name: string, role = 'menuitem') => screen.getByRole(role, { name })
const picked = (onSelect: ReturnType<typeof openMenu>) => onSelect.mock.calls.map(([{ id }]) => id)

test('by keys alone a submenu is opened, left and picked from, and the focus goes back to the board', async () => {
  const onSelect = openMenu()
  expect(document.activeElement).toBe(row('Rename'))
  await userEvent.keyboard('{ArrowDown}{ArrowRight}')
  expect(document.activeElement).toBe(row('Live', 'menuitemcheckbox'))
  await userEvent.keyboard('{ArrowLeft}')
  expect(screen.queryByText('Retired')).toBe(null)
  expect(document.activeElement).toBe(row('Lifecycle'))
  // The submenu opens again on Live, one step down reaches Retired, and Enter picks it.
  await userEvent.keyboard('{ArrowRight}{ArrowDown}{Enter}')
  expect(picked(onSelect)).toEqual(['retired'])
  expect(screen.queryByRole('menu')).toBe(null)
  expect(document.activeElement).toBe(screen.getByText('crm'))
})

test('the pointer opens a submenu by passing over its row, and closes it by passing over another', async () => {
  openMenu({ pointer: true })
  expect(document.activeElement).not.toBe(row('Rename'))
  await userEvent.hover(row('Lifecycle'))
  expect(row('Live', 'menuitemcheckbox').getAttribute('aria-checked')).toBe('true')
  await userEvent.hover(row('Rename'))
  expect(screen.queryByText('Live')).toBe(null)
})

test('a row that may not act says why, and does nothing', async () => {
  const onSelect = openMenu()
  // The row is refused through aria-disabled alone, so it still receives the click and the hover
  // that shows the tooltip.
  await userEvent.click(row('Paste'))
  expect(await screen.findByRole('tooltip')).toHaveProperty('textContent', 'Nothing was copied.')
  expect(onSelect).not.toHaveBeenCalled()
})

test('what was picked keeps the focus that it takes', async () => {
  const field = document.body.appendChild(document.createElement('input'))
  // The field takes the focus in a microtask, after onSelect has returned. The closing menu must
  // then leave it there.
  openMenu({ onSelect: vi.fn<() => void>(() => queueMicrotask(() => field.focus())) })
  await userEvent.keyboard('{Enter}')
  expect(document.activeElement).toBe(field)
  field.remove()
})
