/*
 * Lays out the board of one application and passes the new placements to withRoutes for the lines.
 * tidyContainer parts the drawn cards into those inside the application and those around it, then
 * takes one of two ways with the same kind of answer: containersInGrid, or boundaryAsLeaf where
 * the contents are pinned. layersByCategory is an entry of its own that sets components in rows.
 * Both entries write back by id over the placements of the diagram, so their order stays, and what
 * has no new place keeps its old one.
 */
import { nodeFigure } from '#renderer/geometry/cardFigures.ts'
import { containerBoxSize } from '#renderer/geometry/containerBoxes.ts'
import { boundaryRect } from '#renderer/model/boards/applicationBoundary.ts'
import { steppingAside } from '#renderer/model/boards/steppingAside.ts'
import { DEFAULT_TIDY_OPTIONS, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import { isContainerOf } from '#renderer/model/elements/landings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines, preservedRouteIds } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { categoryLayerMoves } from './categoryRows.ts'
import { type ContainerBoard, containersInGrid, type LaidOutContainers } from './containersInGrid.ts'
import { layoutGraph } from './layoutGraph.ts'
import { layoutOptionsFor } from './layoutSettings.ts'
import { withRoutes } from './tidiedBoard.ts'
import { boxOf, cardAt, edgesBetween, type TidyCard } from './tidyCards.ts'

/** Lays out the board of an application: its containers in its boundary, and everything else beside that. */
export async function tidyContainer(
  model: StoredModel,
  diagram: StoredDiagram,
  options: TidyOptions = DEFAULT_TIDY_OPTIONS,
): Promise<TidyResult> {
  const elements = new Map(model.elements.map((element) => [element.id, element]))
  const cards = placedNodes(diagram).flatMap((placement): TidyCard[] => {
    const element = elements.get(placement.id)
    // A placement without an element takes no part in the layout, but stays among the placements
    // below. The application is left out because its place comes from the boundary.
    if (!element || placement.id === diagram.applicationElementId) return []
    return [{ placement, size: containerBoxSize(nodeFigure(element, placement.zone), placement) }]
  })
  const subject = diagram.applicationElementId
  // On a board without an application every card counts as inside, and none is left around it.
  const isInside = ({ placement: { id } }: TidyCard) =>
    subject === undefined || isContainerOf(elements, id, subject)
  const board = {
    inside: cards.filter(isInside),
    around: cards.filter((card) => !isInside(card)),
    boundary: boundaryRect(diagram, elements),
    subject,
    lines: hoistedLines(model, diagram),
    options,
  }
  const laid = await (options.pinGroupContents ? boundaryAsLeaf(board) : containersInGrid(board))
  const moved = new Map(laid.cards.map(({ placement }) => [placement.id, placement]))
  const placements = placedNodes(diagram).map((placement) =>
    placement.id === subject ? { ...placement, ...laid.boundary } : (moved.get(placement.id) ?? placement),
  )
  const preserved = preservedRouteIds(diagram, options.pinAnchorPoints)
  return withRoutes(model, diagram, { placements }, preserved)
}

/** The boundary stays as it is with its containers, and everything else is laid out around it. */
async function boundaryAsLeaf({
  inside,
  around,
  boundary,
  subject,
  lines,
  options,
}: ContainerBoard): Promise<LaidOutContainers> {
  const insideIds = new Set(inside.map(({ placement: { id } }) => id))
  const ids = new Set([...insideIds, ...around.map(({ placement: { id } }) => id), subject])
  // A line of a container is tied to the boundary instead: 'web bank' becomes shop to bank. 'web
  // api' would run from shop to shop, and edgesBetween drops it, as it does a line with an end
  // that is not on the board.
  const edges = edgesBetween(lines, (id) => {
    if (!ids.has(id)) return undefined
    return insideIds.has(id) ? subject : id
  })
  const { width, height } = boundary
  const boxes = [...around.map(boxOf), ...(subject === undefined ? [] : [{ id: subject, width, height }])]
  // Only 'auto' looks at the room. A square one is never higher than 1.1 times its width, so
  // 'auto' always flows to the right here.
  const room = { width: 1, height: 1 }
  const { positions } = await layoutGraph(boxes, edges, layoutOptionsFor(options, room, boxes.length))
  // The engine places the boundary where it likes, so all cards are shifted to bring it back. With
  // the boundary at x 100 and the answer 300, a card at 20 goes to 20 + 100 - 300 = -180.
  const corner = positions.get(subject ?? '') ?? boundary
  const beside = around.map((card) => {
    const { x, y } = positions.get(card.placement.id) ?? card.placement
    return cardAt(card, { x: x + boundary.x - corner.x, y: y + boundary.y - corner.y })
  })
  return { boundary, cards: [...beside, ...inside] }
}

/** Sets the containers on a board in a row for each category; what stands beside their application makes room. */
export async function layersByCategory(model: StoredModel, diagram: StoredDiagram): Promise<TidyResult> {
  const elements = new Map(model.elements.map((element) => [element.id, element]))
  const placed = placedNodes(diagram)
  const moves = categoryLayerMoves(
    placed.flatMap((placement) => {
      const { id, x, y } = placement
      const element = elements.get(id)
      if (element?.kind !== 'component') return []
      return [{ id, x, y, ...containerBoxSize('component', placement), category: element.category }]
    }),
  )
  const moveOf = new Map(moves.map((move) => [move.id, move]))
  // The move is spread last, so that its values replace those of the old placement.
  const inRows = placed.flatMap((placement) => {
    const move = moveOf.get(placement.id)
    return move ? [{ ...placement, ...move }] : []
  })
  // The cards step aside from the containers in their new rows, so the rows must be known first.
  // Where an id occurs twice, the later entry wins.
  const moved = new Map(
    [...inRows, ...steppingAside({ model, diagram }, inRows)].map((card) => [card.id, card]),
  )
  // No canvas, zones or groups are given, so boardWith leaves those of the diagram as they are.
  return withRoutes(model, diagram, {
    placements: placed.map((placement) => moved.get(placement.id) ?? placement),
  })
}
