import { diagramKind, pageRow, viewPage } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'

import type { FrameState, FrameStore, LastView } from '../frame/frameStore.ts'
import type { Screen, ScreenView } from './screenOf.ts'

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

/** The way to the view last worked in, while the screen shows something else. */
export function wayBack(
  { lastViews, lastScope }: Pick<FrameState, 'lastScope' | 'lastViews'>,
  { open, page }: Screen,
  at: string,
  { scopeIs, homeViews }: ScopesNow,
): WayBack | undefined {
  const last = lastScope === undefined ? undefined : lastViews?.[lastScope]
  if (!last || (open?.view && !page)) return undefined
  if (open?.path === last.scope && !standsUnderPage(open.view, last)) return undefined
  if (last.scope !== '' && !scopeIs(last.scope)) return undefined

  const listed = homeViews?.scope === last.scope ? homeViews.views : undefined
  const view = listed ? listed.find(({ id }) => id === last.id) : last
  if (!view) return undefined
  return {
    to: { scope: last.scope, page: last.page, id: last.id },
    name: view.name,
    ...(last.scope !== at && { in: last.in }),
  }
}

/** The tabs of a view lead back to it themselves, where it has any. */
function standsUnderPage(view: ScreenView | undefined, last: LastView) {
  return view?.id === last.id && !pageRow(viewPage(diagramKind(view.kind))).tabs
}

/** Told of every screen that a person stays on. */
export function noteLastView(frame: FrameStore, { open, page }: Screen): void {
  if (!open?.view || page) return
  const { id, name, kind } = open.view
  const view = { scope: open.path, in: open.name, page: viewPage(diagramKind(kind)), id, name }
  frame.set({ lastViews: { ...frame.get().lastViews, [open.path]: view }, lastScope: open.path })
}
