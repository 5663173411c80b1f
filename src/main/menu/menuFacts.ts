import type { MenuItem } from '#desktop/runtime.ts'
import type { AppCommand, ThemeMode } from '#shared/appCommands/appCommand.ts'
import type { AppMenuItem, MenuCommand } from '#shared/appCommands/menuTables.ts'

/** What pages and folders have last told, and the menu shows. */
export interface MenuFacts {
  readonly recents: readonly { readonly root: string; readonly name: string }[]
  readonly theme?: ThemeMode
  /** Whether a scope is open, and whether a picture of it can be exported. */
  readonly scope: boolean
  readonly picture: boolean
}

export interface MenuActions {
  readonly send: (command: AppCommand) => void
  readonly openHelp: () => void
  readonly openAddress: (address: string) => void
  /** Absent where this build does not look for new versions. */
  readonly checkForUpdates?: (() => void) | undefined
  readonly showAbout: () => void
  readonly quit: () => void
}

export interface MenuParts extends MenuFacts, MenuActions {
  readonly say: (key: string) => string
  readonly mac: boolean
  readonly development: boolean
}

export const SEPARATOR: MenuItem = { type: 'separator' }

/** Needs that no page reports are left to the page, which says why it cannot. */
export function rowItem(
  parts: MenuParts,
  { label, command, accelerator, needs = [] }: MenuCommand,
): MenuItem {
  return {
    label: parts.say(label),
    enabled: needs.every((need) => (need === 'scope' || need === 'picture' ? parts[need] : true)),
    click: () => parts.send(command),
    ...(accelerator !== undefined && { accelerator }),
  }
}

export function isOnDesktop(row: AppMenuItem): boolean {
  return row.kind !== 'item' || row.on.includes('desktop')
}
