import { storedForm, transitionsOf } from '#renderer/model/kinds/workingModel.ts'
import { viewsShowing } from '#renderer/model/search/viewsShowing.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { isPageTab, isViewPageName, pageRow, pagesKnown } from '#shared/places/pages.ts'
import { isLookDay, type Place } from '#shared/places/place.ts'

import type { ReadView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'

/** Why a page cannot be looked at in the way that was asked. */
export function lookRefusal(to: Omit<Place, 'scope'>, view: ReadView): AgentRefusal | undefined {
  const { page, id, tab, day, colour, select, focus, lines, field, edit } = to
  const { tabs = [], fields = [], read, edits } = pageRow(page)
  if (tab !== undefined && !isPageTab(page, tab)) {
    return wrong(`"tab" must be one of the tabs of the page: ${tabs.join(', ') || 'it has none'}`)
  }
  if (day !== undefined && !(isLookDay(day) && isViewPageName(page))) {
    return wrong('"day" is for a view, as yyyy-mm-dd or today')
  }
  if (colour !== undefined && !read) {
    return wrong(`"colour" is for page ${pagesThat((row) => row.read)}`)
  }
  if (select !== undefined) {
    if (page === undefined || !SELECTING().includes(page)) {
      return wrong(`"select" is for page ${SELECTING().join(', ')}`)
    }
    if (!mayBeSelected(select, page, view)) {
      return refused('agent.unknownId', `element ${select} in ${scopeSaid(view.scope)}`)
    }
    if (id !== undefined && isViewPageName(page) && !shows(id, select, view)) {
      return wrong(`${id} does not show ${select}; its own id without a page opens a view that does`)
    }
  }
  if ((focus ?? lines) !== undefined && page !== 'chart')
    return wrong('"focus" and "lines" are for page chart')
  if (field !== undefined && !fields.includes(field)) {
    const pages = pagesKnown().flatMap((each) => {
      const own = pageRow(each).fields
      return own ? [`${each} (${own.join(', ')})`] : []
    })
    return wrong(`"field" is a field of the page to focus: ${pages.join('; ')}`)
  }
  if (edit && !(edits && id)) {
    return wrong(`"edit" is true or absent, on page ${pagesThat((row) => row.edits)} with an id`)
  }
  return undefined
}

function pagesThat(does: (row: ReturnType<typeof pageRow>) => boolean | undefined): string {
  return pagesKnown()
    .filter((page) => does(pageRow(page)))
    .join(', ')
}

const SELECTING = () => [...pagesKnown().filter(isViewPageName), 'roadmap']

/** The app would go on to another view. */
function shows(activeId: string, element: string, { model, today: day, tree }: ReadView): boolean {
  const [shown] = viewsShowing(element, { index: tree.index(), model: storedForm(model), activeId, day })
  return shown?.id === activeId
}

function mayBeSelected(id: string, page: string, { model }: ReadView): boolean {
  return (
    model.elements.has(id) ||
    (page === 'roadmap' && (transitionsOf(model).has(id) || model.relations.has(id)))
  )
}
