import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'

import { type FrameState, type FrameStore, type LastView, scopeUp } from '../frame/frameStore.ts'
import type { RecentPlace } from '../preferences/fields/visits.ts'
import { viewUp } from './screenOf.ts'

export interface WayBack {
  readonly to: Place
  readonly name: string
  /** The name of its scope, where that is another one. */
  readonly in?: string
}

interface ScopesNow {
  scopeIs(path: string): boolean
  /** The views that the home on the screen lists. */
  readonly homeViews?: {
    readonly scope: string
    readonly views: readonly { readonly id: string; readonly name: string }[]
  }
}

type Shown = Pick<FrameState, 'lastScope' | 'lastViews' | 'open' | 'place' | 'under'>

/** The way to the view last worked in, while the screen shows something else. */
export function wayBack(state: Shown, { scopeIs, homeViews }: ScopesNow): WayBack | undefined {
  const { lastScope, lastViews, open, place } = state
  const last = lastScope === undefined ? undefined : lastViews?.[lastScope]
  if (!last || isViewPageName(place.page)) return undefined
  if (open?.path === last.scope && !standsUnderPage(viewUp(state), last)) return undefined
  if (last.scope !== '' && !scopeIs(last.scope)) return undefined

  const listed = homeViews?.scope === last.scope ? homeViews.views : undefined
  const view = listed ? listed.find(({ id }) => id === last.id) : last
  if (!view) return undefined
  return {
    to: { scope: last.scope, page: last.page, id: last.id },
    name: view.name,
    ...(last.scope !== scopeUp(state) && { in: last.in }),
  }
}

/** The tabs of a view lead back to it themselves, where it has any. */
function standsUnderPage(view: Place | undefined, last: LastView) {
  return view?.id === last.id && !pageRow(last.page).tabs
}

/** Told of every place that a person stays at. */
export function noteLastView(frame: FrameStore, place: RecentPlace | undefined): void {
  if (place?.id === undefined || place.name === undefined) return
  const { scope, in: within, page, id, name } = place
  const view = { scope, in: within, page, id, name }
  frame.set({ lastViews: { ...frame.get().lastViews, [scope]: view }, lastScope: scope })
}
