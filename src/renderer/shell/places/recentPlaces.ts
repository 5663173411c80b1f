import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { given } from '#shared/given.ts'
import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'

import type { FrameStore, LastView } from '../frame/frameStore.ts'
import type { RecentPlace } from '../preferences/fields/visits.ts'
import { entryOf, type StoredPreferences, withEntry } from '../preferences/storedPreferences.ts'
import type { PreferenceAccess, ShellPreferences } from '../preferences/useShellPreferences.ts'
import { sourceKey } from '../sources/sourceLabel.ts'

const MOST_KEPT = 50

/** What a place leaves to come back to, as the screen names it; nothing for one that nobody works in. */
export function recentOf(place: Place, { open, home }: Screen, at: string): RecentPlace | undefined {
  const { scope, page, id } = place
  const where = home ?? open
  if (!page || !where || !pageRow(page).workedOn) return undefined
  if (!isViewPageName(page)) return { scope, page, ...given({ id }), in: where.name, at }
  return open?.view && { scope, page, id: open.view.id, name: open.view.name, in: where.name, at }
}

/** Remembers each place that a person stays at, once until they have been elsewhere. */
export function rememberSettled(
  { writePreference }: Pick<ShellPreferences, 'writePreference'>,
  source: string,
): (place: RecentPlace | undefined) => void {
  let last: string | undefined
  return (place) => {
    const key = place && keyOf(place)
    if (key === last) return
    last = key
    if (!place) return
    void writePreference((stored) => {
      const others = recentFrom(stored, source).filter((each) => keyOf(each) !== key)
      const list = [place, ...others].slice(0, MOST_KEPT)
      return { recentPlaces: withEntry(stored['recentPlaces'], source, list) }
    })
  }
}

const keyOf = ({ scope, page, id = '' }: RecentPlace) => `${scope}|${page}|${id}`

/** The places last worked in over one source, the newest first. */
export function recentFrom(stored: StoredPreferences, source: string): readonly RecentPlace[] {
  const list = entryOf(stored['recentPlaces'], source)
  return Array.isArray(list) ? list.filter(isRecentPlace) : []
}

function isRecentPlace(value: unknown): value is RecentPlace {
  if (!isPlainRecord(value)) return false
  const { scope, page, in: name, at, ...more } = value
  return (
    [scope, page, name, at].every(isText) &&
    [more['id'], more['name']].every((text) => text === undefined || isText(text))
  )
}

/** Calls a view by its new name among the places last worked in. */
export function recentViewRenamed(
  frame: FrameStore,
  { writePreference }: Pick<ShellPreferences, 'writePreference'>,
  source: Parameters<typeof sourceKey>[0],
  { scope, id, name }: { readonly scope: string; readonly id: string; readonly name: string },
): void {
  const { lastViews } = frame.get()
  const last = lastViews?.[scope]
  if (last?.id === id) frame.set({ lastViews: { ...lastViews, [scope]: { ...last, name } } })

  const key = sourceKey(source)
  const called = (place: RecentPlace) =>
    place.scope === scope && place.id === id && place.name !== undefined ? { ...place, name } : place
  void writePreference((stored) => ({
    recentPlaces: withEntry(stored['recentPlaces'], key, recentFrom(stored, key).map(called)),
  }))
}

/** Offers a view no more that is no longer there. */
export function recentViewGone(
  frame: FrameStore,
  { writePreference }: Pick<ShellPreferences, 'writePreference'>,
  source: Parameters<typeof sourceKey>[0],
  { scope, id }: Pick<Place, 'id' | 'scope'>,
): void {
  const { [scope]: last, ...others } = frame.get().lastViews ?? {}
  if (last?.id === id) frame.set({ lastViews: others })

  const key = sourceKey(source)
  void writePreference((stored) => {
    const left = recentFrom(stored, key).filter((place) => place.scope !== scope || place.id !== id)
    return { recentPlaces: withEntry(stored['recentPlaces'], key, left) }
  })
}

/** Follows a scope that was moved among the places last worked in; `carry` answers where a path now leads. */
export function recentScopeMoved(
  frame: FrameStore,
  { readPreferences, writePreference }: PreferenceAccess,
  source: Parameters<typeof sourceKey>[0],
  carry: (path: string) => string,
): void {
  const key = sourceKey(source)
  const carried = (stored: StoredPreferences) =>
    recentFrom(stored, key).map((place) => ({ ...place, scope: carry(place.scope) }))
  frame.set(lastViewsFrom(carried(readPreferences())))
  void writePreference((stored) => ({
    recentPlaces: withEntry(stored['recentPlaces'], key, carried(stored)),
  }))
}

/** Those whose scope still exists. */
export function stillThere(
  places: readonly RecentPlace[],
  scopeIs: (path: string) => boolean,
): readonly RecentPlace[] {
  return places.filter(({ scope }) => scope === '' || scopeIs(scope))
}

interface LastViews {
  readonly lastViews?: Readonly<Record<string, LastView>>
  readonly lastScope?: string
}

/** The view last worked in, scope by scope, so that a reload offers the same way back. */
export function lastViewsFrom(recent: readonly RecentPlace[]): LastViews {
  const views = recent.flatMap(({ scope, page, id, name, in: within }) =>
    id && name ? [{ scope, in: within, page, id, name }] : [],
  )
  const [newest] = views
  if (!newest) return {}
  // The newest of a scope is laid down last.
  const lastViews = Object.fromEntries(views.toReversed().map((view) => [view.scope, view]))
  return { lastViews, lastScope: newest.scope }
}
