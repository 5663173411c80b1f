import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { serviceList } from '#renderer/model/technology/landscapeLists.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { groupLabel } from '../groupLabel.ts'
import type { LandscapeShowing, LandscapeShows } from './useLandscapeShowing.ts'

/** What a landscape can show or leave out. */
export function showMenu(showing: LandscapeShowing, t: Translate): readonly MenuEntry[] {
  const { chooseGroups, folded, foldAll, groupBy, grouped, scopesOff, show, shows, toggleScope } = showing
  const turn = (what: keyof LandscapeShows, label: string): MenuEntry => ({
    label,
    checked: shows[what],
    onSelect: () => show({ [what]: !shows[what] }),
  })
  const { groups } = grouped
  const hasShared = serviceList(grouped).some(({ node }) => node.where !== undefined)
  const areFolded = groups.every(({ key }) => folded.has(key))
  const groupings = { scope: 'landscape.groupByScope', category: 'landscape.groupByCategory' } as const
  return [
    turn('services', t('landscape.showServices')),
    turn('everyLine', t('landscape.showEveryLine')),
    turn('onlyTouched', t('landscape.showOnlyTouched')),
    turn('foldHosting', t('landscape.showFoldHosting')),
    ...(hasShared ? [turn('showShared', t('landscape.showShared'))] : []),
    ...(groups.length > 1
      ? [
          {
            label: t(areFolded ? 'landscape.unfoldAll' : 'landscape.foldAll'),
            onSelect: () => foldAll(!areFolded),
          },
        ]
      : []),
    { heading: t('landscape.groupBy') },
    ...(['scope', 'category'] as const).map((by) => ({
      label: t(groupings[by]),
      checked: groupBy === by,
      radio: true,
      onSelect: () => chooseGroups(by),
    })),
    ...(groupBy === 'scope' && groups.length > 0
      ? [
          { heading: t('landscape.showScopes') },
          ...groups.map((group) => ({
            label: groupLabel(group, groupBy, t),
            checked: !scopesOff.has(group.key),
            onSelect: () => toggleScope(group.key),
          })),
        ]
      : []),
  ]
}
