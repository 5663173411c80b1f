/*
 * Turns the frame's places and open scope into a screen that carries names as well as ids. The
 * place on top supplies the page and its panel, list and finding, while the view is sought through
 * the places beneath it too. A page can therefore stand over a view without the screen losing
 * sight of that view.
 */
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { given } from '#shared/given.ts'
import { isViewPageName } from '#shared/places/pages.ts'
import { pageOver, type Place } from '#shared/places/place.ts'
import type { ScopeShown, Screen } from '#shared/places/screen.ts'

import type { FrameState } from '../frame/frameStore.ts'

/** The scope that the screen is about: a page of the organisation may stand over an open one. */
export const scopeOf = ({ home, open }: Screen): string | undefined => home?.path ?? open?.path

type Shown = Pick<FrameState, 'open' | 'place' | 'session' | 'under'>

export function screenOf(state: Shown, nameOf: (scope: string) => string): Screen {
  const { place, open } = state
  const { scope, id, tab, look, panel, list, finding } = place
  const page = pageOver(place)
  // With nothing open the path is undefined, so any scope counts as over it and a home is told.
  const isOver = scope !== open?.path
  return given({
    open: open && scopeShown(open, state),
    home: isOver ? { path: scope, name: nameOf(scope) } : undefined,
    page: page === undefined ? undefined : { page, ...given({ id, tab, look }) },
    panel,
    list,
    finding,
  })
}

/** The place of the view that is up, or that a page stands over. */
export function viewUp({ place, under = [] }: Pick<FrameState, 'place' | 'under'>): Place | undefined {
  // The top place is tried first, then those under it in order, so the nearest view wins.
  return [place, ...under].find(({ page }) => isViewPageName(page))
}

function scopeShown(open: ScopeSnapshot, { session, ...state }: Shown): ScopeShown {
  // A session's model goes before the opened snapshot, so names and views follow the session's
  // current state.
  const { name, diagrams } = session?.snapshot().model ?? open.model
  const at = viewUp(state)
  const view = at && diagrams.find(({ id }) => id === at.id)
  const shown = { path: open.path, name }
  // A view that is not among the diagrams is left out; noView is told only where the scope has no
  // diagrams at all.
  if (!view) return diagrams.length === 0 ? { ...shown, noView: true } : shown

  // These come from the view's own place, not from the page above it: a tab of the register never
  // ends up on the board beneath.
  const { tab, colour, day, group, pair, focus, lines, edit: editing } = at
  const looked = given({ editing, tab, colour, day, group, pair, focus, lines })
  return { ...shown, view: { id: view.id, name: view.name, kind: view.kind, ...looked } }
}
