import type { AppWindow, MenuItem } from '#desktop/runtime.ts'
import { EDIT_ITEMS } from '#shared/appCommands/menuTables.ts'

import { type MenuParts, rowItem, SEPARATOR } from './menuFacts.ts'

/** Undo and redo go to the page, which knows whether a text field or the model takes the step back. */
export function editMenuFor(parts: MenuParts): MenuItem {
  const { say, mac } = parts
  const edits = (key: string, accelerator: string, command: Parameters<AppWindow['edit']>[0]): MenuItem => ({
    label: say(key),
    accelerator,
    click: (from) => from.edit(command),
  })
  return {
    label: say('menu.edit'),
    submenu: [
      rowItem(parts, EDIT_ITEMS.undo),
      rowItem(parts, EDIT_ITEMS.redo),
      SEPARATOR,
      edits('menubar.cut', 'CmdOrCtrl+X', 'cut'),
      edits('menubar.copy', 'CmdOrCtrl+C', 'copy'),
      edits('menubar.paste', 'CmdOrCtrl+V', 'paste'),
      ...(mac ? [edits('menubar.pasteAndMatchStyle', 'Cmd+Alt+Shift+V', 'pasteAndMatchStyle')] : []),
      SEPARATOR,
      rowItem(parts, EDIT_ITEMS.delete),
      rowItem(parts, EDIT_ITEMS.selectAll),
    ],
  }
}
