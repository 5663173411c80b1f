import { useEffect, useEffectEvent } from 'react'

import { FIRST_RUN_HELP, helpForScreen, PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { acceleratorMatches } from '#renderer/kit/keys/accelerator.ts'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { takesText } from '#renderer/kit/keys/takesText.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import { HELP_MENU_ITEM } from '#shared/appCommands/menuTables.ts'
import type { Place } from '#shared/places/place.ts'

interface HelpKeys extends CommandBus {
  /** The frame is up, which alone can show the sheet of keys; the help has them too. */
  readonly framed: boolean
  readonly hostMenu: boolean
  /** The section of the help for where the person is. */
  readonly place: () => string
}

/** Help by key, for as long as the app is there. */
export function useHelpKeys({ send, on, framed, hostMenu, place }: HelpKeys): void {
  const answer = useEffectEvent((command: AppCommand) => {
    if (command.type === 'manualHere') send({ type: 'manual', section: place() })
    if (command.type === 'shortcuts' && !framed) send({ type: 'manual', section: PANEL_HELP.shortcuts })
  })
  usePageKeys('beforeControls', (press) => {
    const wanted = wantedBy(press)
    if (!wanted || keyClaimed(press) || (hostMenu && wanted !== 'shortcuts')) return
    if (takesText(press.target) && !(press.key === '?' && isEmptySearch(press.target))) return
    claimKey(press)
    if (wanted === 'help') send({ type: 'manual', section: place() })
    else if (wanted === 'whole') send({ type: 'manual' })
    else send({ type: 'shortcuts' })
  })

  useEffect(() => on((command) => answer(command)), [on])
}

function wantedBy(press: KeyboardEvent): 'help' | 'shortcuts' | 'whole' | undefined {
  if (acceleratorMatches('F1', press)) return 'help'
  if (acceleratorMatches(HELP_MENU_ITEM.accelerator ?? '', press)) return 'whole'
  return acceleratorMatches('?', press) ? 'shortcuts' : undefined
}

function isEmptySearch(target: EventTarget | null): boolean {
  return target instanceof HTMLInputElement && target.type === 'search' && target.value === ''
}

/** The section of the help for where the person is; before the frame stands, that of the first run. */
export function helpPlaceOf(place: Place | undefined): string {
  if (!place) return FIRST_RUN_HELP
  return place.panel ? helpForScreen(place.panel) : helpForScreen(place.page, place.tab)
}
