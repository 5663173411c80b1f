import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { RecordListName } from '#renderer/model/kinds/recordLists.ts'
import { ancestorScopes, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type Model, recordsIn, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { given } from '#shared/given.ts'
import { diagramKind, isViewPageName, pageRow, viewPage } from '#shared/places/pages.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What is known of a place's scope. Without a reading of it, its views and records count as being there. */
export interface PlaceFacts {
  scopeIs(path: string): boolean
  readonly views?: readonly View[]
  holds?(id: string): boolean
}

interface View {
  readonly id: string
  readonly kind: string
}

/** The place itself, or the nearest one that exists. */
export function nearestPlace(place: Place, facts: PlaceFacts): Place {
  const { scope, page, id } = place
  if (scope !== ROOT_SCOPE && !facts.scopeIs(scope)) {
    const above = ancestorScopes(scope).find((path) => path === ROOT_SCOPE || facts.scopeIs(path))
    return { scope: above ?? ROOT_SCOPE, page: 'home' }
  }
  if (pageRow(page).on === 'home' || pageRow(page).on === 'frame') return place
  if (!page) return facts.views?.length === 0 ? firstView(scope, facts) : place
  if (isViewPageName(page)) {
    const isThere = !id || !facts.views || facts.views.some((view) => view.id === id)
    return isThere ? place : firstView(scope, facts)
  }
  if (!id || !facts.holds || facts.holds(id)) return place
  return withoutRecord(place, facts)
}

function firstView(scope: string, { views }: PlaceFacts): Place {
  if (!views) return { scope }
  const [first] = views
  return first ? { scope, page: viewPage(diagramKind(first.kind)), id: first.id } : { scope, page: 'home' }
}

/** The page on which a record stood that is gone. */
function withoutRecord({ scope, page, tab }: Place, facts: PlaceFacts): Place {
  switch (page) {
    case 'decisions':
    case 'operating':
    case 'principles':
      return { scope, page }
    case 'observations':
      return { scope, page, ...given({ tab }) }
    case 'plan':
      return { scope, page: 'roadmap' }
    default:
      return firstView(scope, facts)
  }
}

/** A scope as it was read, or as the open session has it now. */
export interface ReadScope {
  readonly model: StoredModel | Model
  readonly ancestorDecisions: readonly Pick<Decision, 'id'>[]
}

const HELD: readonly RecordListName[] = [
  'diagrams',
  'elements',
  'decisions',
  'transitions',
  'observations',
  'causes',
  'solutions',
  'experiments',
  'principles',
  'unitTypes',
  'roles',
  'responsibilities',
]

export function factsOf({ model, ancestorDecisions }: ReadScope): Required<Omit<PlaceFacts, 'scopeIs'>> {
  return {
    views: rowsOf(model, 'diagrams'),
    holds: (id) =>
      // An observation of a scope below bears that scope's path, and only the page can tell whether it is there.
      id.includes('#') ||
      HELD.some((list) => hasRow(model, list, id)) ||
      ancestorDecisions.some((decision) => decision.id === id),
  }
}

function hasRow(model: StoredModel | Model, list: RecordListName, id: string): boolean {
  if (isWorking(model)) return recordsIn(model, list).by.has(id)
  return (model[list] ?? []).some((record) => 'id' in record && record.id === id)
}

function rowsOf(model: StoredModel | Model, list: 'diagrams'): readonly View[] {
  if (!isWorking(model)) return model[list]
  return model.order[list].flatMap((id) => model[list].get(id) ?? [])
}

const isWorking = (model: StoredModel | Model): model is Model => 'order' in model

/** What a window that is open knows of the organisation. */
export interface PlaceTree {
  listing(): ListedScopes
  read(path: string): Promise<ReadScope | undefined>
}

/** Where a place lands in a window that is open already. The scope on the screen answers for itself. */
export async function landingFor(
  place: Place,
  tree: PlaceTree,
  openScope: (path: string) => ReadScope | undefined,
  failed: (cause: unknown) => void,
): Promise<Place> {
  const { scope, page, id } = place
  const listing = tree.listing()
  const unread = listing.unreadable ?? []
  const listed = new Set([...flattenScopes(listing).map(({ path }) => path), ...unread])
  const asksTheScope = pageRow(page).on !== 'home' && (!page || id !== undefined)
  // A scope that would not read is not gone: opening it says what is wrong.
  let isUnread = !asksTheScope || unread.includes(scope)
  let read: ReadScope | undefined
  if (asksTheScope || !listed.has(scope)) {
    try {
      read = openScope(scope) ?? (await tree.read(scope))
    } catch (cause) {
      isUnread = true
      failed(cause)
    }
  }

  const isThere = scope === ROOT_SCOPE || read !== undefined || (isUnread && listed.has(scope))
  return nearestPlace(place, {
    scopeIs: (path) => (path === scope ? isThere : listed.has(path)),
    ...(read && factsOf(read)),
  })
}

/** Tells the person where a place landed, when that is not where it was asked for. */
export function sayLanded(place: Place, near: Place, s: Translate, say: (text: string) => void): void {
  if (near.scope === ROOT_SCOPE && place.scope !== ROOT_SCOPE) {
    const key = place.page === 'settings' ? 'shell.placeNoScopeSettings' : 'shell.placeNoScope'
    return say(s(key, { scope: place.scope }))
  }
  if (near.page !== place.page || near.id !== place.id || near.scope !== place.scope) {
    say(s('shell.placeGone'))
  }
}
