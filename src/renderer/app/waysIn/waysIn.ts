import type { WayIn } from '#renderer/shell/parts/appProps.ts'

import { hostWay, pageLocation, type BootState, type Way } from '../start/bootState.ts'
import { takeWayIn } from './takeWayIn.ts'

/** The ways to places that keep work, as the screens offer them. */
export function waysIn(page: BootState): readonly WayIn[] {
  return page.ways.map((way) => wayInOf(page, way))
}

function wayInOf(page: BootState, way: Way): WayIn {
  const { labelKey, firstLabelKey, introKey, hostMenu, required, open, offer, reopen } = way.connect
  return {
    kind: way.kind,
    labelKey,
    ...(firstLabelKey !== undefined && { firstLabelKey }),
    ...(introKey !== undefined && { introKey }),
    ...(hostMenu && { hostMenu }),
    ...(required?.() && { required: true }),
    ...(way === hostWay(page) && { recent: page.recents }),
    onConnect: () => void takeWayIn(page, way, open),
    // Asked as it is drawn: it depends on where the page was opened and on what is open.
    ...(offer && { offer: (source) => offer({ source, location: pageLocation() }) }),
    ...(reopen && { onReopen: (key) => void takeWayIn(page, way, () => reopen(key)) }),
  }
}
