import type { MenuItem } from '#desktop/runtime.ts'

import { applicationMenuFor } from './applicationMenu.ts'
import { editMenuFor } from './editMenu.ts'
import { fileMenuFor } from './fileMenu.ts'
import { goMenuFor } from './goMenu.ts'
import { helpMenuFor } from './helpMenu.ts'
import { type MenuActions, type MenuFacts, type MenuParts } from './menuFacts.ts'
import { viewMenuFor } from './viewMenu.ts'
import { windowMenuFor } from './windowMenu.ts'

export interface AppMenuOptions extends MenuActions, Pick<MenuParts, 'say' | 'development'> {
  readonly setMenu: (bar: readonly MenuItem[]) => void
  /** What is printed on the keys of an accelerator. */
  readonly keyNames: (accelerator: string) => string
  /** The application's name, which macOS gives to its first menu. */
  readonly name: string
  readonly platform: string
}

/** Shows the menu bar, and answers what to call when a fact or the language behind `say` has changed. */
export function installAppMenu(
  options: AppMenuOptions,
  first: MenuFacts,
): (change: Partial<MenuFacts>) => void {
  let facts = first
  const show = (change: Partial<MenuFacts>) => {
    facts = { ...facts, ...change }
    const bar = menuBar({ ...options, ...facts, mac: options.platform === 'darwin' }, options)
    options.setMenu(withKeys(bar, options.keyNames))
  }
  show({})
  return show
}

function menuBar(parts: MenuParts, { name, platform }: AppMenuOptions): readonly MenuItem[] {
  return [
    ...(parts.mac ? [applicationMenuFor(parts, name)] : []),
    fileMenuFor(parts),
    editMenuFor(parts),
    viewMenuFor(parts),
    goMenuFor(parts, platform),
    windowMenuFor(parts),
    helpMenuFor(parts),
  ]
}

function withKeys(items: readonly MenuItem[], keyNames: AppMenuOptions['keyNames']): readonly MenuItem[] {
  return items.map((item) => ({
    ...item,
    ...(item.accelerator && { keys: keyNames(item.accelerator) }),
    ...(item.submenu && { submenu: withKeys(item.submenu, keyNames) }),
  }))
}
