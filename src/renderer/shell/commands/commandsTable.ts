import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import {
  type AppMenuItem,
  EDIT_ITEMS,
  FILE_MENU,
  goMenu,
  HELP_MENU,
  keyOf,
  PREFERENCES_ITEM,
  TEXT_SIZE_ITEMS,
  THEME_ITEMS,
  ZOOM_ITEMS,
} from '#shared/appCommands/menuTables.ts'

import { type Abilities, offered } from './offered.ts'

/** A command as the sheet of shortcuts and the search list it. */
export interface CommandRow {
  readonly id: string
  /** A text key. */
  readonly label: string
  readonly group: 'edit' | 'file' | 'go' | 'help' | 'view'
  readonly command: AppCommand
  /** An accelerator, as the menus write it. */
  readonly keys?: string
}

export function commandsTable(can: Abilities, platform: string): readonly CommandRow[] {
  const inPage = (group: CommandRow['group'], entries: readonly AppMenuItem[]) =>
    rowsFrom(group, offered(entries, 'web', can))
  const { undo, redo, delete: remove, selectAll } = EDIT_ITEMS

  return [
    ...inPage('file', FILE_MENU),
    ...inPage('edit', [undo, redo, remove, selectAll]),
    // A browser has its own buttons for these, and the chords work there too.
    ...rowsFrom('go', goMenu(platform)),
    ...THEME_ITEMS.map(({ mode, label }) => ({
      id: `view:${mode}`,
      label,
      group: 'view' as const,
      command: { type: 'theme' as const, mode },
    })),
    ...inPage('view', [...ZOOM_ITEMS, ...TEXT_SIZE_ITEMS]),
    ...rowsFrom('view', [PREFERENCES_ITEM]),
    ...inPage('help', HELP_MENU),
  ]
}

/** No two items have the same label, so it tells the rows apart. */
function rowsFrom(group: CommandRow['group'], entries: readonly AppMenuItem[]): readonly CommandRow[] {
  return entries.flatMap((entry) => {
    if (entry.kind !== 'item') return []
    const { label, command } = entry
    const keys = keyOf(entry)
    return [{ id: `${group}:${label}`, label, group, command, ...(keys && { keys }) }]
  })
}
