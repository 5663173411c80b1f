/*
 * Gathers the lines of the help menu and draws them beside a press that sends manualHere. The
 * lines come from useHelpEntries, which filters the shared table by what can be done now, turns
 * each item into an entry tied to the command bus, and adds links out where the host has no
 * commands of its own.
 */
import { memo } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { offered } from '#renderer/shell/commands/offered.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { DESKTOP_APP_LINK, HELP_MENU, HELP_MENU_ITEM, WEBSITE_LINK } from '#shared/appCommands/menuTables.ts'

import { commandEntry } from './commandEntry.ts'
import { offersExample } from './offersExample.ts'

/** The lines of the help menu. Beside a menu that opens the whole manual itself, that line is left out. */
export function useHelpEntries({ besideManual = false } = {}): MenuEntry[] {
  const { t, language } = useStrings()
  const { hostCommands } = useShell()
  const parts = useParts()
  const { bus } = parts.commands
  const can = { scope: true, connect: false, picture: false, example: offersExample(parts) }
  // Anything that is not an item, such as a separator, is dropped. The manual's line is matched by
  // identity, so a copy of that item would slip through.
  const items = offered(HELP_MENU, 'web', can).flatMap((item) => {
    if (item.kind !== 'item') return []
    if (besideManual && item === HELP_MENU_ITEM) return []
    return [commandEntry(item, bus, language)]
  })
  if (hostCommands) return items
  // A link with no href is left out. What else each carries, such as data-guide, is spread onto
  // its entry, and onSelect does nothing since the href is what leads away.
  const links = [DESKTOP_APP_LINK, { ...WEBSITE_LINK, 'data-guide': 'shell.website' }].flatMap(
    ({ label, href, ...guide }) =>
      href === undefined ? [] : [{ label: `${t(label)} ↗`, href, onSelect: () => {}, ...guide }],
  )
  // The dividing line comes only with links below it.
  return links.length > 0 ? [...items, { line: true }, ...links] : items
}

export const HelpMenu = memo(function HelpMenu() {
  const { t } = useStrings()
  const { bus } = useParts().commands
  const label = t('frame.helpHere')
  return (
    <div className="kit-frame__group">
      <IconButton
        label={label}
        tip={`${label} (F1)`}
        data-guide="shell.helpHere"
        onClick={() => bus.send({ type: 'manualHere' })}
      >
        <span className="kit-q" aria-hidden>
          ?
        </span>
      </IconButton>
      <MenuButton variant="quiet" label={t('frame.help')} items={useHelpEntries()} data-guide="shell.help" />
    </div>
  )
})
