import { given } from '../given.ts'
import { isPageTab, pageRow } from './pages.ts'
import { isFramePanel, type Place } from './place.ts'

/** What is asked once as a place opens, and taken by the screen that it concerns. */
export type Asked = Pick<Place, 'day' | 'edit' | 'field' | 'line' | 'select'>

/** The comment to bring into view; each request is a record of its own. */
export interface PointedComment {
  readonly id: string
}

export interface HeldPlace {
  readonly place: Place
  readonly asked?: Asked
  readonly pointed?: PointedComment
}

/** A place in the one form in which the app holds it, whoever asked for it and however they named it. */
export function heldPlace(to: Place): HeldPlace {
  const { scope, page, id, select, field, line, comment, day, edit, panel, finding } = to
  const row = pageRow(page)
  const { shownOn } = row
  if (shownOn) return heldPlace({ ...to, page: shownOn.page, tab: to.tab ?? shownOn.tab })
  if (isFramePanel(page)) return heldPlace({ scope, page: 'home', panel: page, ...given({ finding }) })
  if (row.needsId && !id) return heldPlace({ scope, ...given({ page: row.withoutId, panel, finding }) })
  // Its tabs lead to pages of their own.
  if (page === 'principles' && (to.tab === 'topics' || to.tab === 'blocks')) {
    const { tab, ...rest } = to
    return heldPlace({ ...rest, page: tab })
  }
  // An element is no page of its own: it is picked on a view that shows it.
  if (page === 'element') {
    return heldPlace({ scope, ...given({ select: id, field, line, comment, panel, finding }) })
  }

  const isReading = row.read && day !== 'today'
  const isDrawing = page === 'drawing'
  const asked = given({
    select: row.picksBySelect ? undefined : select,
    field,
    line,
    day: isReading ? undefined : day,
    edit: isDrawing ? undefined : edit,
  })
  return {
    place: {
      scope,
      ...given({
        ...(page && choicesIn(to)),
        page,
        tab: isPageTab(page, to.tab) ? to.tab : undefined,
        id: page && (row.picksBySelect ? (id ?? select) : id),
        panel,
        finding,
        day: isReading ? day : undefined,
        edit: isDrawing ? edit : undefined,
      }),
    },
    ...(Object.keys(asked).length > 0 && { asked }),
    ...(comment !== undefined && { pointed: { id: comment } }),
  }
}

function choicesIn({ look, colour, list, group, pair, focus, lines }: Place) {
  return { look, colour, list, group, pair, focus, lines }
}
