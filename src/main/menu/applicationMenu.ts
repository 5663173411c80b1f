/*
 * Builds the first macOS menu; installAppMenu.ts adds it only when parts.mac is true, which is why
 * its accelerator can name Cmd outright instead of CmdOrCtrl.
 */
import type { MenuItem } from '#desktop/runtime.ts'
import { PREFERENCES_ITEM } from '#shared/appCommands/menuTables.ts'

import { type MenuParts, rowItem, SEPARATOR } from './menuFacts.ts'

/** The menu that macOS names after the application. */
export function applicationMenuFor(parts: MenuParts, name: string): MenuItem {
  const { say, showAbout, quit } = parts
  return {
    label: name,
    submenu: [
      { label: say('menubar.about'), click: showAbout },
      SEPARATOR,
      rowItem(parts, PREFERENCES_ITEM),
      SEPARATOR,
      { label: say('menubar.quit'), accelerator: 'Cmd+Q', click: quit },
    ],
  }
}
