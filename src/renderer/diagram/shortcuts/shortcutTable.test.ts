import { expect, test } from 'vitest'

import { canvasKeyRows } from './shortcutTable.ts'

test.each([
  { platform: 'mac', redo: ['⇧⌘Z', '⌘Y'], menu: ['⇧F10'] },
  { platform: 'other', redo: ['Ctrl+Shift+Z', 'Ctrl+Y'], menu: ['Shift+F10', 'Menu'] },
] as const)(
  'the sheet of keys has one row for what does the same ($platform)',
  ({ platform, redo, menu }) => {
    const rows = new Map(canvasKeyRows(platform).map(({ labelKey, keys }) => [labelKey, keys]))
    expect(rows.get('shortcut.redo')).toEqual(redo)
    expect(rows.get('shortcut.context-menu')).toEqual(menu)
    expect(rows.has('shortcut.help')).toBe(false)
  },
)
