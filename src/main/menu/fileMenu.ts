/*
 * Builds the File menu from the shared table, keeping the rows meant for the desktop and putting a
 * submenu of folders where the recent row stands. The platform decides the end: macOS closes the
 * window there, since Preferences and Quit sit in its application menu, while elsewhere both are
 * appended here.
 */
import type { MenuItem } from '#desktop/runtime.ts'
import { FILE_MENU, PREFERENCES_ITEM } from '#shared/appCommands/menuTables.ts'

import { isOnDesktop, type MenuParts, rowItem, SEPARATOR } from './menuFacts.ts'

export function fileMenuFor(parts: MenuParts): MenuItem {
  const { say, mac, quit } = parts
  const rows = FILE_MENU.filter(isOnDesktop).map((row) => {
    if (row.kind === 'separator') return SEPARATOR
    return row.kind === 'recent' ? recentFolders(parts) : rowItem(parts, row)
  })
  const ends: MenuItem = mac
    ? { label: say('menubar.closeWindow'), accelerator: 'Cmd+W', click: (from) => from.close() }
    : { label: say('menubar.quit'), accelerator: 'Ctrl+Q', click: quit }
  return {
    label: say('menu.file'),
    submenu: [...rows, ...(mac ? [] : [SEPARATOR, rowItem(parts, PREFERENCES_ITEM)]), SEPARATOR, ends],
  }
}

function recentFolders({ say, send, recents }: MenuParts): MenuItem {
  const folders = recents.map(({ root, name }) => ({
    label: name,
    // The row shows the name but sends the root, so two folders of the same name stay distinct.
    click: () => send({ type: 'reopen', key: root }),
  }))
  return {
    label: say('menu.openRecent'),
    submenu: folders.length > 0 ? folders : [{ label: say('menu.noRecent'), enabled: false }],
  }
}
