import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { given } from '#shared/given.ts'
import { heldPlace, type HeldPlace } from '#shared/places/heldPlace.ts'
import { diagramKind, isViewPageName, pageRow, viewPage } from '#shared/places/pages.ts'
import { type Place, viewFor } from '#shared/places/place.ts'

type ReadScope = Pick<ScopeSnapshot, 'activeDiagramId' | 'model' | 'path'>

/** Where somebody lands, in the fields of the frame. */
export interface Arrival<Scope extends ReadScope = ScopeSnapshot> extends HeldPlace {
  readonly under?: readonly Place[]
  /** The scope, on the view that it is to show; absent where only its home opens. */
  readonly open?: Scope
}

/**
 * Where a person lands who asks for a place. Every start and every move asks this, so that a page opens the same by
 * an address and by a press. The scope may be left out for a page that is shown without one.
 */
export function arriveAt<Scope extends ReadScope>(to: Place, scope?: Scope): Arrival<Scope> {
  const held = heldPlace(to)
  const { place, asked, pointed } = held
  const home = { scope: place.scope, page: 'home' }
  const { on } = pageRow(place.page)
  if (on === 'home') return held
  if (on === 'frame') return { ...held, under: [home] }
  if (!scope) return { place: home }

  const { activeDiagramId, model, path } = scope
  const viewOf = (id: string | undefined) => model.diagrams.find((view) => view.id === id)
  if (on === 'scope') {
    const active = viewOf(activeDiagramId)
    const under: readonly Place[] = [
      ...(active ? [placeOfView(path, active)] : []),
      // Closing one plan leads to all of them.
      ...(place.page === 'plan' ? [{ ...home, page: 'roadmap', ...given({ id: place.id }) }] : []),
    ]
    return { ...held, open: scope, ...(under.length > 0 && { under }) }
  }

  const id = isViewPageName(place.page)
    ? viewFor(place.page, place.id, model.diagrams, activeDiagramId)
    : viewShowing(asked?.select, scope)
  const view = viewOf(id)
  if (!view) {
    // Where no view can show an element, its own page does.
    const element = isViewPageName(place.page)
      ? undefined
      : model.elements.find((each) => each.id === asked?.select)
    if (!element) return { place: home }
    const more = given({ field: asked?.field, comment: pointed?.id })
    return arriveAt({ ...place, page: 'document', id: element.id, ...more }, scope)
  }
  return {
    ...held,
    place: { ...place, ...placeOfView(path, view) },
    open: { ...scope, activeDiagramId: view.id },
  }
}

/** The view as it was last looked at, or the one board that draws the element. */
function viewShowing(element: string | undefined, { activeDiagramId, model }: ReadScope): string {
  const boards = element === undefined ? [] : boardsDrawing(model, element)
  const [only] = boards
  return only && boards.length === 1 ? only.id : activeDiagramId
}

export function placeOfView(scope: string, { id, kind }: Pick<StoredDiagram, 'id' | 'kind'>): Place {
  return { scope, page: viewPage(diagramKind(kind)), id }
}
