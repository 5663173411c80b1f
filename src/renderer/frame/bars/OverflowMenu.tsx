/*
 * Builds and draws the menu of the app's commands: first what the row folded, then the file
 * commands, preferences and the manual, and last the source's own lines. Entries are made on each
 * drawing while the menu is open, and the commands leave through onCommand. File lines that need a
 * scope stay in the list, with a reason for refusing when noScopeReason finds one.
 */
import { useId } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { MoreIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { useAnchored } from '#renderer/kit/surfaces/useAnchored.ts'
import { type Abilities, offered } from '#renderer/shell/commands/offered.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import type { MenuLine } from '#renderer/shell/sources/sourceProvider.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import {
  type AppMenuItem,
  FILE_MENU,
  HELP_MENU_ITEM,
  type MenuCommand,
  PREFERENCES_ITEM,
} from '#shared/appCommands/menuTables.ts'

import { commandEntry } from './commandEntry.ts'

export interface OverflowMenuProps {
  readonly can: Abilities
  readonly onCommand: (command: AppCommand) => void
  /** The source's own lines, asked anew while the menu is open. */
  readonly sourceEntries?: (() => readonly MenuLine[]) | undefined
  readonly onSourceWork?: ((listener: () => void) => () => void) | undefined
  /** What the row had no room for. */
  readonly folded?: readonly MenuEntry[]
  /** An example is looked at, perhaps with work of the person's own in it. */
  readonly visiting?: true | 'copy' | undefined
}

/** The app's menu in a window whose host has none. */
export function OverflowMenu({
  can,
  onCommand,
  sourceEntries,
  onSourceWork,
  folded = [],
  visiting,
}: OverflowMenuProps) {
  const { t, language } = useStrings()
  const id = useId()
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  // Listens to the source's work only while open, so a closed menu is not drawn again for it.
  useDrawnOn(open ? onSourceWork : undefined)

  const entryOf = (item: MenuCommand) => commandEntry(item, { send: onCommand }, language)
  const fileEntry = (item: AppMenuItem): MenuEntry => {
    if (item.kind !== 'item') return { line: true }
    const refused = item.needs?.includes('scope') && noScopeReason(can, visiting)
    return { ...entryOf(item), refused: refused ? t(refused) : undefined }
  }
  // A function, so that sourceEntries is asked on every drawing of an open menu and not at all
  // while it is closed. Scope is granted to offered whatever can says, since fileEntry gives the
  // reason in its place.
  const items = () => [
    ...(folded.length > 0 ? [...folded, { line: true } as const] : []),
    ...connectBesideOpen(offered(FILE_MENU, 'web', { ...can, scope: true })).map(fileEntry),
    { line: true } as const,
    entryOf(PREFERENCES_ITEM),
    { ...entryOf(HELP_MENU_ITEM), shortcut: undefined },
    ...sourceLines(sourceEntries?.() ?? [], t),
  ]
  return (
    <>
      <IconButton
        id={id}
        ref={setAnchor}
        label={t('menu.more')}
        aria-haspopup="menu"
        aria-expanded={open}
        data-guide="shell.more"
        onClick={toggle}
      >
        <MoreIcon />
      </IconButton>
      <Menu
        open={open}
        anchorEl={anchor}
        label={t('menu.more')}
        items={open ? items() : []}
        onClose={close}
      />
    </>
  )
}

/** Why saving means nothing now. */
export function noScopeReason(
  can: Pick<Abilities, 'scope'>,
  visiting: OverflowMenuProps['visiting'],
): string | undefined {
  // A visit comes first, even when a scope is open: with visiting 'copy' and can.scope true the
  // answer is still a refusal. The result is a key for t, not text.
  if (visiting) return visiting === 'copy' ? 'menu.saveExampleCopy' : 'menu.saveExample'
  return can.scope ? undefined : 'menu.saveNothingOpen'
}

/** In a page the way to another place stands with the ways to open something, not above them. */
function connectBesideOpen(items: readonly AppMenuItem[]): readonly AppMenuItem[] {
  // Turns connect, separator, open, save into open, connect, save: the separator goes. Any other
  // start, or a list of fewer than three items, comes back as it was.
  const [first, line, open, ...others] = items
  const isConnect = first?.kind === 'item' && first.command.type === 'connect'
  if (!isConnect || line?.kind !== 'separator' || !open) return items
  return [open, first, ...others]
}

function sourceLines(lines: readonly MenuLine[], t: (key: string) => string): MenuEntry[] {
  // A line is drawn above the first entry and above each with divider; both at once give one line,
  // and an empty list gives none.
  return lines.flatMap(({ labelKey, onSelect, disabled, href, divider }, index) => [
    ...(index === 0 || divider ? [{ line: true } as const] : []),
    { label: t(labelKey), onSelect, href, refused: disabled ? t('menu.notNow') : undefined },
  ])
}
