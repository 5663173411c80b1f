/*
 * Relates the steps of a learning path to places in the app, in both directions. One half tells
 * whether the screen already shows the page that a step is about; the other turns an opening into
 * a place to go to, using the subjects that came with the progress answer. An opening that cannot
 * be resolved hands over to its else, link by link.
 */
import { scopeOf } from '#renderer/shell/places/screenOf.ts'
import { given } from '#shared/given.ts'
import { pageRow } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'
import type { Subject } from '#shared/protocol/progressAnswer.ts'

import type { Opening, OpeningPlace } from '../paths/learningPath.ts'

/** Whether the screen shows a page that a step leads to. */
export function onPage(screen: Screen, page: string, at?: 'below' | 'organisation'): boolean {
  const scope = scopeOf(screen)
  // An empty scope is the organisation itself, so 'below' asks for a scope that is not empty. A
  // screen without a scope fits neither.
  if (at && (scope === undefined || (scope === '') !== (at === 'organisation'))) return false
  const { open, home, page: over } = screen
  // A page lying over a board hides it, so the board's view no longer counts as shown.
  const view = over ? undefined : open?.view?.kind
  switch (page) {
    case 'home':
      return home !== undefined && !open && !over
    case 'board':
      return view === 'layer7' || view === 'container'
    case 'sheet':
    case 'map':
    case 'technology':
      return view === page
    case 'technologyRegister':
      return (
        over?.page === page ||
        (over?.page === 'register' && (over.tab === 'services' || over.tab === 'platforms'))
      )
    default:
      return over?.page === page
  }
}

/** Where an opening takes this person; nothing where it stays, or where all that it could open is missing. */
export function resolveOpening(
  opening: Opening,
  screen: Screen,
  subjects: ReadonlyMap<string, Subject> = new Map(),
): { readonly to: Place; readonly alt: boolean } | undefined {
  if ('stay' in opening) return undefined
  const to = placeOf(opening, screen, subjects)
  if (to) return { to, alt: opening.say === 'alt' }
  // The alt flag comes from the link that resolved, not from the opening asked for first.
  return opening.else && resolveOpening(opening.else, screen, subjects)
}

function placeOf(
  { at, page, id, tab, select }: OpeningPlace,
  screen: Screen,
  subjects: ReadonlyMap<string, Subject>,
): Place | undefined {
  const isScope = at === 'organisation' || at === 'here'
  const subject = isScope ? undefined : subjects.get(at)
  if (!isScope && !subject) return undefined
  const scope = subject?.scope ?? (at === 'here' ? (scopeOf(screen) ?? '') : '')

  const opens = page === 'place' ? subject?.page : (page ?? 'home')
  const shown = id === 'view' ? subject?.view : id && subject?.id
  // With id 'view' and select, a subject without a view yields no place, even where the page
  // itself could do without an id.
  const lacksId =
    shown === undefined && (pageRow(opens).needsId === true || (id === 'view' && select === true))
  if (opens === undefined || lacksId) return undefined
  return given({ scope, page: opens, id: shown, tab, select: select && subject?.id })
}
