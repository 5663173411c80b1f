import type { MenuItem } from '#desktop/runtime.ts'

import type { MenuParts } from './menuFacts.ts'

export function windowMenuFor({ say, mac }: MenuParts): MenuItem {
  return {
    label: say('menubar.window'),
    submenu: [
      {
        label: say('menubar.minimize'),
        ...(mac && { accelerator: 'Cmd+M' }),
        click: (from) => from.minimize(),
      },
      ...(mac
        ? []
        : [{ label: say('menubar.closeWindow'), accelerator: 'Ctrl+W', click: closeWindow }]),
    ],
  }
}

const closeWindow: MenuItem['click'] = (from) => from.close()
