/*
 * Turns the shared Go table for the given platform into menu rows, each built by rowItem.
 */
import type { MenuItem } from '#desktop/runtime.ts'
import { goMenu } from '#shared/appCommands/menuTables.ts'

import { type MenuParts, rowItem } from './menuFacts.ts'

export function goMenuFor(parts: MenuParts, platform: string): MenuItem {
  return { label: parts.say('menu.go'), submenu: goMenu(platform).map((row) => rowItem(parts, row)) }
}
