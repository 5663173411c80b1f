import { frameStore, type FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { Boot } from '#renderer/shell/parts/appProps.ts'
import { lastViewsFrom, recentFrom } from '#renderer/shell/places/recentPlaces.ts'
import { readTreePinned } from '#renderer/shell/preferences/fields/widths.ts'
import { preferencesFrom } from '#renderer/shell/preferences/storedPreferences.ts'
import { given } from '#shared/given.ts'

/** The frame as the app is mounted: where the start has landed, and as the person left it. */
export function firstFrame(
  { initialPreferences, place, under, asked, open }: Boot,
  source: string,
): FrameStore {
  const stored = preferencesFrom(initialPreferences)
  return frameStore({
    pinned: readTreePinned(stored),
    ...lastViewsFrom(recentFrom(stored, source)),
    ...given({ place, under, asked, open }),
  })
}
