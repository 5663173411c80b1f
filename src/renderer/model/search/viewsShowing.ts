import { isBoardKind } from '../boards/canvasKinds.ts'
import { boardsDrawing } from '../boards/containerBoards.ts'
import { isGoneOn } from '../elements/liveness.ts'
import { isStandIn } from '../elements/standIns.ts'
import { drawnIn } from '../findings/drawnIn.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { isUnit } from '../organisation/units.ts'
import { cardFor } from '../technology/seedTechnologyLandscape.ts'
import { copiesAsDefined } from '../treeIndex/asDefined.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'

interface Looking {
  readonly index: Pick<TreeIndex, 'lookup'>
  readonly model: StoredModel
  readonly activeId: string
  readonly day: string
}

/**
 * Where an element of a scope is looked at: on the view that is up if that shows it, else on the first that is
 * answered. Several are boards, among which a person chooses.
 */
export function viewsShowing(
  id: string,
  { index, model: kept, activeId, day }: Looking,
): readonly StoredDiagram[] {
  const model = copiesAsDefined(index, kept)
  const { diagrams, elements } = model
  const element = elements.find((each) => each.id === id)
  const active = diagrams.find((view) => view.id === activeId)
  // A technology landscape also shows what other scopes keep.
  if (!element) return active?.kind === 'technology' ? [active] : []

  const boards = boardsDrawing(model, id, day)
  const showsOnPage = (view: StoredDiagram) =>
    drawsOnPage(view, model, element) && !(view.kind === 'technology' && isGoneOn(element, view.asOf ?? day))
  if (active && (boards.includes(active) || showsOnPage(active))) return [active]

  const chart = isUnit(element) && !isStandIn(element) && diagrams.find(({ kind }) => kind === 'chart')
  if (chart) return [chart]
  return boards.length > 0 ? boards : diagrams.filter(showsOnPage).slice(0, 1)
}

/** Whether a view with a page of its own shows the element. */
function drawsOnPage(view: StoredDiagram, { elements }: StoredModel, element: Element): boolean {
  const { kind } = view
  if (isBoardKind(kind)) return false
  // A sheet names the units that do something on it, and leaves out the others.
  if (kind === 'sheet' && isUnit(element)) return false
  if (kind === 'conway' && isUnit(element)) return true
  if (kind === 'technology' && cardFor(element.kind, element.id) !== undefined) return true
  return drawnIn({ elements, diagrams: [view] }, element.id)
}
