/*
 * Tells changes that a source asked for from those the person made. One part judges beforehand
 * whether a place would alter the screen; the other carries a mark from look to look until the
 * screen has landed on the place and settled, or a change no longer fits the move.
 */
import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import { toArrays } from '#renderer/model/kinds/workingModel.ts'
import { isViewPageName } from '#shared/places/pages.ts'
import { type Place, viewFor } from '#shared/places/place.ts'

import type { OpenSession } from '../parts/moves.ts'
import { arrived, landed } from '../places/arrival.ts'
import { type Screen, scopeOf } from '../places/screenOf.ts'

/** A move that the source asked for, until the screen has come to rest there. */
export interface ProviderMove {
  readonly to: Place
  /**
   * Set once the target was on screen before things had settled. From then on, a change away from
   * it is no longer the source's.
   */
  readonly reached: boolean
}

/** Whether a move would change what the screen shows. */
export function movesTheApp(screen: Screen, to: Place, session: OpenSession | undefined): boolean {
  const { scope, page, id } = to
  const hasArrived = (there: Omit<Place, 'scope'> = to) => arrived(screen, there, scope)
  if (!session || screen.open?.path !== scope) return !hasArrived()
  if (isViewPageName(page)) {
    // A missing id is resolved to a view first, so the comparison is with the view that would
    // really be shown.
    const view = viewFor(page, id, viewsOf(session), session.activeDiagramId())
    return view === undefined || !hasArrived({ ...to, id: view })
  }

  switch (page) {
    case 'decisions':
    case 'observations':
      return true
    case 'element':
    case 'document':
    case 'documentation': {
      if (screen.page) return true
      if (page !== 'element' || !id) return false
      const [only, ...others] = boardsDrawing(toArrays(session.current()), id)
      // Only an element drawn on exactly one board moves the app, and only if that board is not
      // the active one. With no board or with two, there is no single place to go.
      return only !== undefined && others.length === 0 && only.id !== session.activeDiagramId()
    }
    default:
      return !hasArrived()
  }
}

/**
 * Follows the stored order and skips ids that have no diagram.
 */
export function viewsOf(session: OpenSession) {
  const { diagrams, order } = session.current()
  return order.diagrams.flatMap((id) => diagrams.get(id) ?? [])
}

/** Follows the move at each look at the screen: whether it is still under way, and whether it explains what changed. */
export function lookWithMark(
  mark: ProviderMove | undefined,
  {
    screen,
    isSame,
    isSettled,
  }: { readonly screen: Screen; readonly isSame: boolean; readonly isSettled: boolean },
): { readonly mark?: ProviderMove | undefined; readonly isProviders: boolean } {
  if (!mark) return { isProviders: false }
  const hasLanded = landed(screen, mark.to)
  const next = hasLanded && !isSettled ? { ...mark, reached: true } : mark

  if (isSame) return { mark: hasLanded && isSettled && mark.reached ? undefined : next, isProviders: false }
  // On the way to the target any change within its scope counts as the source's; after reaching
  // it, only a screen that is still the target does.
  const isProviders = scopeOf(screen) === mark.to.scope && (hasLanded || !mark.reached)
  return { mark: isProviders && !(hasLanded && isSettled) ? next : undefined, isProviders }
}
