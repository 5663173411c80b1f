import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { offered } from '#renderer/shell/commands/offered.ts'
import { DESKTOP_APP_LINK, HELP_MENU, HELP_MENU_ITEM, WEBSITE_LINK } from '#shared/appCommands/menuTables.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { FrameParts } from '../frameParts.ts'
import { isThere } from '../notYet.ts'
import { commandEntry } from './commandEntry.ts'
import { offersExample } from './offersExample.ts'

/** The lines of the help menu. Beside a menu that opens the whole manual itself, that line is left out. */
export function helpEntries(parts: FrameParts, s: Translate, { besideManual = false } = {}): MenuEntry[] {
  const { commands, hostMenu, screens, services } = parts
  const can = { scope: true, history: false, connect: false, picture: false, example: offersExample(parts) }
  const items = offered(HELP_MENU, 'web', can).flatMap((item) => {
    if (item.kind !== 'item' || !isThere(parts, item.command.type)) return []
    if (besideManual && item === HELP_MENU_ITEM) return []
    if (item.command.type !== 'shortcuts') return [commandEntry(item, commands.bus, services.prefs.language)]
    const entry = { ...commandEntry(item, commands.bus, services.prefs.language), shortcut: '?' }
    return screens.Shortcuts ? [entry] : []
  })
  if (hostMenu) return items
  const link = ({ label, href }: { label: string; href: string }) => ({
    label: `${s(label)} ↗`,
    href,
    onSelect: () => {},
  })
  return [
    ...items,
    { line: true },
    link(DESKTOP_APP_LINK),
    { ...link(WEBSITE_LINK), 'data-guide': 'shell.website' },
  ]
}

export function HelpMenu({ parts }: { parts: FrameParts }) {
  const { t } = useStrings()
  const label = t('frame.helpHere')
  const entries = helpEntries(parts, t)
  return (
    <div className="kit-frame__group">
      {isThere(parts, 'manualHere') && (
        <IconButton
          label={label}
          tip={`${label} (F1)`}
          data-guide="shell.helpHere"
          onClick={() => parts.commands.bus.send({ type: 'manualHere' })}
        >
          <span className="kit-q" aria-hidden>
            ?
          </span>
        </IconButton>
      )}
      {entries.length > 0 && (
        <MenuButton variant="quiet" label={t('frame.help')} items={entries} data-guide="shell.help" />
      )}
    </div>
  )
}
