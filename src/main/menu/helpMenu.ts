import type { MenuItem } from '#desktop/runtime.ts'
import { HELP_MENU, HELP_MENU_ITEM, WEBSITE_LINK } from '#shared/appCommands/menuTables.ts'

import { type MenuParts, rowItem, SEPARATOR } from './menuFacts.ts'

export function helpMenuFor(parts: MenuParts): MenuItem {
  const { say, openHelp, openAddress, checkForUpdates } = parts
  const { label, href } = WEBSITE_LINK
  return {
    label: say('menu.help'),
    submenu: [
      // The host opens the manual itself, so that it opens while the page is busy or gone.
      ...HELP_MENU.map((row) => ({
        ...rowItem(parts, row),
        ...(row === HELP_MENU_ITEM && { click: openHelp }),
      })),
      ...(href === undefined ? [] : [{ label: say(label), click: () => openAddress(href) }]),
      ...(checkForUpdates === undefined
        ? []
        : [SEPARATOR, { label: say('menu.checkForUpdates'), click: checkForUpdates }]),
    ],
  }
}
