import { routeSides } from '#renderer/geometry/lineRoutes.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines } from '../routing/boardRouting.ts'
import { edgeLabelSize } from '../routing/labelSpots.ts'
import type { GridBoard, GridCard, GridLine } from './grid/gridBoard.ts'
import { cardRect, type TidyCard } from './tidyCards.ts'

/** A line between the cards at which the board draws it. */
export type DrawnLine = Relation & FixedSides

export function drawnLines(model: StoredModel, diagram: StoredDiagram): readonly DrawnLine[] {
  const routes = new Map(edgeRoutesOf(diagram).map((route) => [route.relationId, route]))
  return hoistedLines(model, diagram).map((line) => ({ ...line, ...routeSides(routes.get(line.id)) }))
}

export function gridCard(card: TidyCard): GridCard {
  const { id, group } = card.placement
  return { id, ...card.size, at: rectCenter(cardRect(card)), ...(group !== undefined && { group }) }
}

/** The lines between the given cards. */
export function gridLines(
  lines: readonly DrawnLine[],
  cards: readonly TidyCard[],
  isNumbered = false,
): readonly GridLine[] {
  const ids = new Set(cards.map(({ placement: { id } }) => id))
  return lines.flatMap((line) => {
    const { sourceId: source, targetId: target } = line
    if (source === target || !ids.has(source) || !ids.has(target)) return []
    const label = edgeLabelSize(line, isNumbered)
    return [{ source, target, ...routeSides(line), ...(label && { label }) }]
  })
}

export function flowOf({ direction }: TidyOptions): GridBoard['flow'] {
  const isAsked = direction === 'horizontal' || direction === 'vertical'
  return { axis: direction === 'vertical' ? 'y' : 'x', isAsked }
}
