/*
 * Compares scope and page first, then the id and tab, of which those that the place leaves out
 * match anything.
 */
import { scopeOf } from '#renderer/shell/places/screenOf.ts'
import { heldPlace } from '#shared/places/heldPlace.ts'
import { isViewPageName } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'

import { onPage } from '../progress/openings.ts'

/** Whether the screen shows a place. A record's page lies over the view that it was opened from. */
export function arrivedAt(screen: Screen, to: Place): boolean {
  const { place } = heldPlace(to)
  if (shows(screen, place)) return true
  // Without its page the screen is compared again as the view underneath, but only for a document.
  const { page, ...under } = screen
  return page?.page === 'document' && shows(under, place)
}

function shows(screen: Screen, { scope, page = 'home', id, tab }: Place): boolean {
  if (scopeOf(screen) !== scope || !onPage(screen, page)) return false
  // For home, id and tab are not compared.
  if (page === 'home') return true
  const shown = isViewPageName(page) ? screen.open?.view : screen.page
  return (id === undefined || shown?.id === id) && (tab === undefined || shown?.tab === tab)
}
