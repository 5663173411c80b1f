import { given } from '#shared/given.ts'
import { diagramKind, isPageTab, viewPage } from '#shared/places/pages.ts'
import { writeFinding } from '#shared/places/place.ts'

import type { FrameState } from '../frame/frameStore.ts'
import type { ScopeShown, Screen, ScreenPage } from './screenOf.ts'

/** The screen as the frame shows it: one of the frame's own pages, or the screen with the frame's choices. */
export function inFrame(screen: Screen, frame: FrameState | undefined): Screen {
  const page = framePageOf(frame)
  return page ? { ...screen, page: { page } } : laidOver(screen, frame)
}

export function framePageOf(frame: FrameState | undefined): 'preferences' | 'history' | undefined {
  if (frame?.preferences) return 'preferences'
  return frame?.history ? 'history' : undefined
}

/** The screen with what the frame holds for the page or the view that is up. */
export function laidOver(screen: Screen, frame: FrameState | undefined): Screen {
  if (!frame) return screen

  const { open, page } = screen
  const list = page && frame.listOf === page.page ? frame.list || undefined : undefined
  return {
    ...screen,
    ...given({
      open: open && lookedAt(open, frame, page === undefined),
      page: page && pageInFrame(page, frame),
      panel: frame.panel,
      list,
      finding: frame.finding && writeFinding(frame.finding),
    }),
  }
}

function pageInFrame(page: ScreenPage, frame: FrameState): ScreenPage {
  const isTabOfPage = frame.tabOf === page.page
  const person = page.page === 'people' && frame.recordOf === 'people' ? frame.record : undefined
  const pick = frame.listOf === page.page ? frame.pick : undefined
  return {
    ...page,
    ...given({
      tab: page.tab ?? (isTabOfPage && isPageTab(page.page, frame.tab) ? frame.tab : undefined),
      look: (isTabOfPage && frame.look) || undefined,
      id: pick ?? person,
    }),
  }
}

function lookedAt(open: ScopeShown, frame: FrameState, isViewUp: boolean): ScopeShown {
  const { view } = open
  if (!view) return open

  const day = frame.lookOf === view.id ? frame.lookDay : undefined
  const onDay = day === undefined ? open : { ...open, view: { ...view, day } }
  if (!isViewUp) return onDay

  const read = readingIn(viewInFrame(onDay, frame), frame)
  const isTabOfView = frame.tabOf === viewPage(diagramKind(view.kind)) && isPageTab(frame.tabOf, frame.tab)
  return isTabOfView && read.view && frame.tab ? { ...read, view: { ...read.view, tab: frame.tab } } : read
}

/** The open view with the facets that the frame holds for that very view. */
export function viewInFrame(open: ScopeShown, { facets }: FrameState): ScopeShown {
  if (!open.view || facets?.of !== open.view.id) return open
  const { of: _of, ...held } = facets
  return { ...open, view: { ...open.view, ...held } }
}

/** The open view in the colouring and on the day that its reader chose. */
export function readingIn(open: ScopeShown, { readingOf, colour, day }: FrameState): ScopeShown {
  if (!open.view || readingOf !== open.view.id) return open
  return { ...open, view: { ...open.view, ...given({ colour, day }) } }
}
