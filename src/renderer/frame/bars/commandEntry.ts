import type { MenuAct } from '#renderer/kit/surfaces/menuEntries.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import { keyOf, type MenuCommand } from '#shared/appCommands/menuTables.ts'
import { acceleratorName, isMac } from '#shared/words/keyNames.ts'
import type { Language } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

/** An item of the app's menus as a line in a menu of the page. */
export function commandEntry(item: MenuCommand, bus: Pick<CommandBus, 'send'>, language: Language): MenuAct {
  const key = keyOf(item)
  return {
    label: translator(language)(item.label),
    shortcut: key && acceleratorName(key, isMac(), language),
    onSelect: () => bus.send(item.command),
  }
}
