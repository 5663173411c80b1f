import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { given } from '#shared/given.ts'
import { isViewPageName } from '#shared/places/pages.ts'
import { type Place, viewFor } from '#shared/places/place.ts'

/** What an open scope is asked to show. */
export interface ScopePage {
  /** A page inside a scope, or "make", which no place has: a new view is to be made. */
  readonly page: string
  readonly id?: string
  readonly select?: string
  readonly tab?: string
  readonly edit?: true
  /** A relation to show on the page of an element. */
  readonly line?: string
  readonly field?: string
  /** The kind of view to make. */
  readonly kind?: string
}

type Asked = Omit<Place, 'scope'> & { readonly line?: string }

/** The page on which a scope opens for a place; nothing where the place leaves that to the scope. */
export function initialPageFor(asked: Asked): ScopePage | undefined {
  const { page, id, select, tab, edit, line, field } = asked
  if (isViewPageName(page)) return { page, ...given({ id, select, tab, edit }) }

  switch (page) {
    case 'decisions':
    case 'operating':
    case 'principles':
      return { page, ...given({ id }) }
    case 'observations':
      return { page, ...given({ id, tab }) }
    case 'roadmap':
      return { page, ...given({ select }) }
    case 'plan':
      return id ? { page, id } : { page: 'roadmap' }
    case 'element':
      return id ? { page, id, ...given({ line, field }) } : undefined
    case 'document':
      return id ? { page, id } : { page: 'documentation' }
    case 'documentation':
      return { page }
    case 'platform':
    case 'service':
      return id ? { page, id } : undefined
    default:
      return undefined
  }
}

export type PageLanding =
  | { readonly home: true }
  | { readonly home?: undefined; readonly page?: ScopePage; readonly activeDiagramId?: string }

/** Where a scope lands that is opened at a page: on one of its views, or at its home. */
export function pageLanding(
  { model, activeDiagramId }: Pick<ScopeSnapshot, 'activeDiagramId' | 'model'>,
  page: ScopePage | undefined,
): PageLanding {
  if (!page) return model.diagrams.length === 0 ? { home: true } : {}
  if (isViewPageName(page.page)) {
    const id = viewFor(page.page, page.id, model.diagrams, activeDiagramId)
    return id ? { page: { ...page, id }, activeDiagramId: id } : { home: true }
  }
  if (page.page !== 'element' || !page.id) return { page }

  const boards = boardsDrawing(model, page.id)
  const [only] = boards
  const isDrawnHere = boards.some(({ id }) => id === activeDiagramId)
  return !only || boards.length > 1 || isDrawnHere ? { page } : { page, activeDiagramId: only.id }
}

const OPEN_AS_LISTS: readonly string[] = ['decisions', 'observations', 'operating', 'principles']
const OPEN_ALWAYS: readonly string[] = ['roadmap', 'documentation', 'make']

/** Whether a page has something to show in a scope that holds nothing yet. */
export function opensOnNothing(page: ScopePage | undefined): boolean {
  if (!page) return false
  return OPEN_ALWAYS.includes(page.page) || (!page.id && OPEN_AS_LISTS.includes(page.page))
}
