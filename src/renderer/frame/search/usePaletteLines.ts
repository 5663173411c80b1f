import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { canvasForZoom } from '#renderer/kit/zoom/canvasInUse.ts'
import { parentScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { fold, matchesQuery, matchesStems, queryTokens } from '#renderer/model/lists/searchStems.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import type { Findable, PaletteLine, PaletteLines } from '#renderer/records/search/foundGroups.ts'
import { commandsTable } from '#renderer/shell/commands/commandsTable.ts'
import { usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import {
  FOUND_PLACES,
  MORE_PLACES,
  ORGANISATION_PLACES,
  type PlaceEntry,
  SCOPE_PLACES,
} from '#renderer/shell/places/placeTables.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { pageOver, type Place } from '#shared/places/place.ts'
import { readOnce } from '#shared/readOnce.ts'
import { acceleratorName, isMac } from '#shared/words/keyNames.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { abilitiesNow } from '../bars/abilities.ts'
import { pinTree } from '../bars/TreeToggle.tsx'
import { useWayBack } from '../bars/useWayBack.ts'
import { frameKeyName } from '../frameKeys.ts'
import { placeFrom } from '../tree/placeFrom.ts'
import { treeAlwaysOn } from '../tree/treeAlwaysOn.ts'

/** A line that may also be found by its English words, which people know from elsewhere. */
type CommandLine = PaletteLine & { readonly english?: string }

/** The places and commands of the frame, as the search offers them. */
export function usePaletteLines(): Findable['lines'] {
  const { t, language } = useStrings()
  const places = usePlaceLines()
  const commands = useCommandLines()
  const scopes = useScopeLines()

  const groups: readonly (PaletteLines & { readonly lines: readonly CommandLine[] })[] = [
    { id: 'places', heading: t('frame.places'), lines: places },
    { id: 'commands', heading: t('frame.commands'), lines: commands },
  ]
  return (query) => {
    if (query.trim() === '') return { before: [], after: groups }

    const tokens = queryTokens(query)
    const opening = fold(query.trim())
    const isNamed = (line: PaletteLine) => tokens.every((token) => foldedLabel(line).includes(token))
    const leads = (line: PaletteLine) => foldedLabel(line).startsWith(opening)
    const finds = (line: CommandLine) =>
      isNamed(line) ||
      matchesQuery(query, [line.english ?? line.label]) ||
      (language !== 'en' && matchesStems(query, [line.label], language))
    const found = groups.map((group) => ({ ...group, lines: group.lines.filter(finds) }))
    const named = scopes.filter(isNamed)
    return {
      before: [
        ...found.map((group) => ({ ...group, lines: group.lines.filter(leads) })),
        {
          id: 'scopes',
          heading: t('org.treeScopes'),
          lines: [...named.filter(leads), ...named.filter((scope) => !leads(scope))],
        },
      ],
      after: found.map((group) => ({
        ...group,
        id: `more ${group.id}`,
        lines: group.lines.filter((line) => !leads(line)),
      })),
    }
  }
}

const foldedLabel = readOnce(({ label }: PaletteLine) => fold(label))

/** These have a line of their own, wherever a table lists them too. */
const OWN_LINES = ['agents', 'settings']

function usePlaceLines(): readonly PaletteLine[] {
  const { t } = useStrings()
  const { kind } = useShell()
  const { frame, moves } = useParts()
  const at = useScopeUp()
  const back = useWayBack()

  const line = (id: string, label: string, to: Place): PaletteLine => ({
    id: `place:${id}`,
    label,
    run: () => moves.go(placeFrom(frame.get().open !== undefined, at, to)),
  })
  const listed = (scope: string, places: readonly PlaceEntry[]) =>
    places
      .filter(({ page }) => !OWN_LINES.includes(page))
      .map(({ page, label }) => line(page, t(label), { scope, page }))
  const own = (page: string, label: string, scope = at) => line(page, t(label), { scope, page })
  return [
    ...(back
      ? [
          line(
            'lastView',
            back.in === undefined
              ? t('frame.lastView', { name: back.name })
              : t('frame.lastViewIn', { name: back.name, scope: back.in }),
            back.to,
          ),
        ]
      : []),
    own('home', 'frame.home'),
    ...listed(at, SCOPE_PLACES),
    ...listed(ROOT_SCOPE, ORGANISATION_PLACES),
    ...listed(at, MORE_PLACES),
    ...listed(ROOT_SCOPE, FOUND_PLACES),
    own('work', 'frame.yourWork'),
    own('activity', 'shell.activity'),
    own('settings', 'settings.title'),
    ...(kind.frame?.Agents ? [own('agents', 'frame.agents', ROOT_SCOPE)] : []),
  ]
}

/** These do nothing to a view that lies under a page. */
const OF_VIEWS = ['deleteSelection', 'selectAll']

function useCommandLines(): readonly CommandLine[] {
  const { t, language } = useStrings()
  const parts = useParts()
  const { commands, organisation, writable } = parts
  const at = useScopeUp()
  const mac = isMac()
  const { addUnder } = organisation
  const { hostCommands } = useShell()
  // Asked before the search itself covers the canvas. A browser lets no page zoom its window.
  const [canZoom] = useState(() => hostCommands !== undefined || canvasForZoom() !== undefined)

  const isPageUp = pageOver(usePlace()) !== undefined

  const rows = commandsTable(abilitiesNow(parts), mac ? 'darwin' : 'other').filter(
    ({ command: { type } }) => (type !== 'zoom' || canZoom) && !(isPageUp && OF_VIEWS.includes(type)),
  )
  return [
    {
      id: 'frame:tree',
      label: t('frame.treeToggle'),
      keys: frameKeyName('tree', language),
      run() {
        if (!treeAlwaysOn(parts)) pinTree(parts)
      },
    },
    ...(addUnder && writable(at)
      ? [
          {
            id: 'frame:newScope',
            label: t('picker.newScopeTitle'),
            run: () => addUnder(at),
          },
        ]
      : []),
    ...rows.map(({ id, label, command, keys }): CommandLine => {
      const isTheme = command.type === 'theme'
      return {
        id,
        label: isTheme ? `${t('menu.theme')}: ${t(label)}` : t(label),
        english: DEFAULT_TRANSLATE(label),
        keys: keys && acceleratorName(keys, mac, language),
        run: () => commands.bus.send(command),
      }
    }),
  ]
}

function useScopeLines(): readonly PaletteLine[] {
  const nameOf = useScopeNames()
  const { moves, organisation } = useParts()
  return flattenScopes(organisation.tree).map(({ path }) => {
    const above = parentScope(path)
    return {
      id: `scope:${path}`,
      label: nameOf(path),
      hint: above && scopeTrail(above, nameOf),
      run: () => moves.go({ scope: path, page: 'home' }),
    }
  })
}
