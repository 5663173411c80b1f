import { nodeFigure } from '#renderer/geometry/cardFigures.ts'
import { containerBoxSize } from '#renderer/geometry/containerBoxes.ts'
import { boundaryRect } from '#renderer/model/boards/applicationBoundary.ts'
import { DEFAULT_TIDY_OPTIONS, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import { isContainerOf } from '#renderer/model/elements/landings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines, preservedRouteIds } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { categoryLayerMoves } from './categoryRows.ts'
import { type LayoutBox, layoutGraph } from './layoutGraph.ts'
import { layoutOptionsFor } from './layoutSettings.ts'
import { withRoutes } from './tidiedBoard.ts'
import { edgesBetween } from './tidyCards.ts'

/** Keeps the boundary of an application without containers open. */
const EMPTY_BOUNDARY: LayoutBox = { id: 'group:empty', width: 620, height: 400 }

/** Lays out the board of an application: its containers in its boundary, and everything else around that. */
export async function tidyContainer(
  model: StoredModel,
  diagram: StoredDiagram,
  options: TidyOptions = DEFAULT_TIDY_OPTIONS,
): Promise<TidyResult> {
  const elements = new Map(model.elements.map((element) => [element.id, element]))
  const subject = diagram.applicationElementId
  const isInside = (id: string) => subject !== undefined && isContainerOf(elements, id, subject)
  const placed = placedNodes(diagram)
  const boxes = placed.flatMap((placement): LayoutBox[] => {
    const element = elements.get(placement.id)
    if (!element || placement.id === subject) return []
    return [{ id: placement.id, ...containerBoxSize(nodeFigure(element, placement.zone), placement) }]
  })
  const around = boxes.filter(({ id }) => !isInside(id))
  const inside = boxes.filter(({ id }) => isInside(id))

  const { width, height, ...boundary } = boundaryRect(diagram, elements)
  const subjectBox = (id: string): LayoutBox =>
    options.pinGroupContents
      ? { id, width, height }
      : { id, width: 0, height: 0, children: inside.length > 0 ? inside : [EMPTY_BOUNDARY] }

  const onBoard = new Set(placed.filter(({ id }) => elements.has(id)).map(({ id }) => id))
  const edges = edgesBetween(hoistedLines(model, diagram), (id, otherId) => {
    if (!onBoard.has(id) || (id === subject && isInside(otherId))) return undefined
    // A boundary that is laid out as one box knows only the lines that end at itself.
    const isOneBox = options.pinGroupContents || (options.direction === 'hybrid' && !isInside(otherId))
    return isInside(id) && isOneBox ? subject : id
  })
  const top = subject === undefined ? around : [...around, subjectBox(subject)]
  const room = { width: 1, height: 1 }
  const { positions, groupSizes } = await layoutGraph(top, edges, layoutOptionsFor(options, room, top.length))

  const boundaryAt = positions.get(subject ?? '') ?? boundary
  const laid = (placement: Placement): Placement => {
    const { id, x, y } = placement
    if (id === subject) return { ...placement, ...boundaryAt, ...(groupSizes.get(id) ?? { width, height }) }
    return options.pinGroupContents && isInside(id)
      ? { ...placement, x: x + boundaryAt.x - boundary.x, y: y + boundaryAt.y - boundary.y }
      : { ...placement, ...positions.get(id) }
  }
  const preserved = preservedRouteIds(diagram, options.pinAnchorPoints)
  return withRoutes(model, diagram, { placements: placed.map(laid) }, preserved)
}

/** Sets the containers on a board in a row for each category. */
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
  return withRoutes(model, diagram, {
    placements: placed.map((placement) => ({ ...placement, ...moveOf.get(placement.id) })),
  })
}
