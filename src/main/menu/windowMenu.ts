/*
 * Builds the Window menu, whose rows act on the window that the click is given; macOS gets
 * minimize alone, because its File menu already closes the window.
 */
import type { MenuItem } from '#desktop/runtime.ts'

import type { MenuParts } from './menuFacts.ts'

export function windowMenuFor({ say, mac }: MenuParts): MenuItem {
  const minimize: MenuItem = { label: say('menubar.minimize'), click: (from) => from.minimize() }
  const close: MenuItem = {
    label: say('menubar.closeWindow'),
    accelerator: 'Ctrl+W',
    click: (from) => from.close(),
  }
  return {
    label: say('menubar.window'),
    submenu: mac ? [{ ...minimize, accelerator: 'Cmd+M' }] : [minimize, close],
  }
}
