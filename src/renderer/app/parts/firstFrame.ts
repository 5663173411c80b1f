import { frameStore, type FramePatch, type FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { Boot } from '#renderer/shell/parts/appProps.ts'
import { lastViewsFrom, recentFrom } from '#renderer/shell/places/recentPlaces.ts'
import { readTreePinned } from '#renderer/shell/preferences/fields/widths.ts'
import { preferencesFrom } from '#renderer/shell/preferences/storedPreferences.ts'
import { askToEdit } from '#renderer/shell/requests/editRequests.ts'
import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import { type Place, readFinding } from '#shared/places/place.ts'

/** The frame as the app is mounted: as the person left it, and as the address asks. */
export function firstFrame(boot: Boot, place: Place | undefined, source: string): FrameStore {
  const stored = preferencesFrom(boot.initialPreferences)
  const { page, id, edit } = place ?? {}
  if (page && id && edit && pageRow(page).edits && page !== 'drawing') askToEdit(page, id)

  return frameStore({
    pinned: readTreePinned(stored),
    ...lastViewsFrom(recentFrom(stored, source)),
    ...(place && choicesIn(place)),
    ...viewTabOf(boot),
    ...frameFromAddress(boot),
    ...(boot.initialLook && { asksLook: boot.initialLook }),
    ...(boot.initialFacets && { facets: boot.initialFacets }),
    ...(boot.opensDialog === 'preferences' && { preferences: true }),
  })
}

function choicesIn({ page, id, tab, look, colour, day }: Place): FramePatch {
  const reading = day !== 'today' && pageRow(page).read ? day : undefined
  return {
    ...(page && (tab ?? look) && { tab, look, tabOf: page }),
    ...(id && (colour ?? reading) && { colour, day: reading, readingOf: id }),
  }
}

function viewTabOf({ initialPage: { page, tab } = { page: '' } }: Boot): FramePatch {
  return tab && isViewPageName(page) ? { tab, tabOf: page } : {}
}

/** What the address says of a page of the home: its tab, its list and what is picked on it. */
export function frameFromAddress(boot: Boot): FramePatch {
  const { initialFinding, initialHomePage: page, initialHomeRecord: record, initialList } = boot
  const finding = initialFinding === undefined ? undefined : readFinding(initialFinding)
  if (page === undefined) return finding ? { finding } : {}

  const { tab, list, pick } = initialList ?? {}
  return {
    ...(finding && { finding }),
    ...(record && { record, recordOf: page }),
    ...(initialList && { listOf: page }),
    ...(tab && { tab, tabOf: page }),
    ...(list && { list }),
    ...(pick && { pick }),
  }
}
