/*
 * Builds the View menu: zoom, text size, full screen and theme, headed by reload and developer
 * tools in a development build. Full screen and the development rows act on the window that the
 * click is given, while zoom, text size and theme send commands. The theme mark is computed from
 * parts.theme, so it moves only when the menu is built again with another theme.
 */
import type { MenuItem } from '#desktop/runtime.ts'
import { TEXT_SIZE_ITEMS, THEME_ITEMS, ZOOM_ITEMS } from '#shared/appCommands/menuTables.ts'

import { type MenuParts, rowItem, SEPARATOR } from './menuFacts.ts'

export function viewMenuFor(parts: MenuParts): MenuItem {
  const { say, send, theme, mac, development } = parts
  return {
    label: say('menu.view'),
    submenu: [
      ...(development ? developmentItems(parts) : []),
      ...ZOOM_ITEMS.map((row) => rowItem(parts, row)),
      ...unseenZoomKeys(parts),
      SEPARATOR,
      ...TEXT_SIZE_ITEMS.map((row) => rowItem(parts, row)),
      SEPARATOR,
      {
        label: say('menubar.fullScreen'),
        accelerator: mac ? 'Ctrl+Cmd+F' : 'F11',
        click: (from) => from.setFullScreen(!from.isFullScreen()),
      },
      SEPARATOR,
      { label: say('menu.theme'), enabled: false },
      ...THEME_ITEMS.map(({ mode, label }): MenuItem => ({
        type: 'radio',
        label: say(label),
        checked: mode === theme,
        click: () => send({ type: 'theme', mode }),
      })),
    ],
  }
}

function developmentItems({ say }: MenuParts): readonly MenuItem[] {
  return [
    {
      label: say('menubar.reload'),
      accelerator: 'CmdOrCtrl+R',
      // A reload that fails is swallowed here, as nothing awaits it and the rejection would
      // otherwise go unhandled.
      click: (from) => void from.reload().catch(() => {}),
    },
    {
      label: say('menubar.developerTools'),
      accelerator: 'CmdOrCtrl+Shift+I',
      click: (from) => from.showDeveloperTools(),
    },
    SEPARATOR,
  ]
}

/** "+" needs Shift on many keyboards, and people press the bare key. */
function unseenZoomKeys({ send }: MenuParts): readonly MenuItem[] {
  return [
    { visible: false, accelerator: 'CmdOrCtrl+=', click: () => send({ type: 'zoom', how: 'in' }) },
    { visible: false, accelerator: 'CmdOrCtrl+Shift+-', click: () => send({ type: 'zoom', how: 'out' }) },
  ]
}
