/*
 * Answers two questions about a place and the screen. The strict check compares scope, page and,
 * where they were asked for, id and tab; the loose one settles for scope and page. Both branch on
 * where a page belongs: the home, the open scope or one of its views.
 */
import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'

import { type Screen, scopeOf } from './screenOf.ts'

type Asked = Omit<Place, 'scope'>

/** Whether the screen shows the place that was asked for, in the scope. */
export function arrived(screen: Screen, to: Asked, scope: string): boolean {
  const { open, home, page, panel } = screen
  // A page of the frame leaves what it surrounds in place, so either the screen's own scope or the
  // open one may match. Only the two panels must also be up by name.
  if (pageRow(to.page).on === 'frame') {
    const isPanel = to.page === 'work' || to.page === 'activity'
    return (scopeOf(screen) === scope || open?.path === scope) && (!isPanel || panel === to.page)
  }
  if (!to.page) return open?.path === scope && !page
  if (pageRow(to.page).on === 'home') return home?.path === scope && showsHomePage(screen, to)
  if (open?.path !== scope) return false
  if (isViewPageName(to.page)) return !page && (!to.id || open.view?.id === to.id)

  // The first group ignores an id or tab that was not asked for. A plan, platform or service
  // compares the id even when it is absent, so another record's page never passes for it.
  switch (to.page) {
    case 'decisions':
    case 'observations':
    case 'operating':
    case 'principles':
      return page?.page === to.page && (!to.id || page.id === to.id) && (!to.tab || page.tab === to.tab)
    case 'roadmap':
      return page?.page === to.page
    case 'plan':
    case 'platform':
    case 'service':
      return page?.page === to.page && page.id === to.id
    default:
      // An element, its document and the documentation are shown over whatever is up.
      return true
  }
}

/**
 * An id counts for people alone; on other pages of the home a differing id still passes.
 */
function showsHomePage({ open, page }: Screen, to: Asked): boolean {
  if (to.page === 'home') return !open && !page
  return (
    page?.page === shownAs(to.page) &&
    (!to.tab || page?.tab === to.tab) &&
    (to.page !== 'people' || !to.id || page?.id === to.id)
  )
}

const shownAs = (page: string | undefined) => (page === 'technologyRegister' ? 'register' : page)

const SHOWN_OVER_ANYTHING: readonly string[] = ['element', 'document', 'documentation']

/** Whether a move to the place has ended, whatever else of the place is still to come. */
export function landed(screen: Screen, to: Place): boolean {
  const { open, home, page } = screen
  if (scopeOf(screen) !== to.scope) return false
  if (!to.page) return open !== undefined && !page
  if (to.page === 'home') return !open && !page
  if (pageRow(to.page).on === 'home') return home !== undefined && page?.page === shownAs(to.page)
  if (isViewPageName(to.page)) return !page
  return open !== undefined && (SHOWN_OVER_ANYTHING.includes(to.page) || page?.page === to.page)
}
