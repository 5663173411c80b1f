import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ChartDrawing } from './chartDrawing.ts'

/** What can be done with a unit from its box. */
export function unitMenu(
  { id, name, children }: ChartUnit,
  { acts, here: { heldHere }, mayArrange }: Pick<ChartDrawing, 'acts' | 'here' | 'mayArrange'>,
  isFolded: boolean,
  t: Translate,
): readonly MenuEntry[] {
  return [
    ...(mayArrange
      ? [
          { label: t('chart.addInsideShort'), onSelect: () => acts.addInside(id) },
          { label: t('unitMove.open'), onSelect: () => acts.move(id) },
        ]
      : []),
    { label: t('chart.focusHere'), onSelect: () => acts.focus(id) },
    ...(children.length > 0
      ? [{ label: t(isFolded ? 'chart.unfold' : 'chart.fold', { name }), onSelect: () => acts.toggle(id) }]
      : []),
    ...(heldHere(id) ? [] : [{ label: t('chart.openWhereKept'), onSelect: () => acts.open(id) }]),
  ]
}
