import { type Point, rectCenter } from '#renderer/geometry/rectangles.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { edgeLabelSize } from '../routing/labelSpots.ts'
import type { GridBoard, GridCard, GridLine } from './grid/gridBoard.ts'
import { cardAt, cardRect, type TidyCard } from './tidyCards.ts'

export function gridCard(card: TidyCard): GridCard {
  const { id, group } = card.placement
  return { id, ...card.size, at: rectCenter(cardRect(card)), ...(group !== undefined && { group }) }
}

/** The card with its middle at a place that the grid answered. */
export function cardInMiddle(card: TidyCard, { x, y }: Point): TidyCard {
  const { width, height } = card.size
  return cardAt(card, { x: x - width / 2, y: y - height / 2 })
}

/** The lines between the given cards. */
export function gridLines(
  lines: readonly Relation[],
  cards: readonly { readonly placement: { readonly id: string } }[],
  isNumbered = false,
): readonly GridLine[] {
  const ids = new Set(cards.map(({ placement: { id } }) => id))
  return lines.flatMap((line) => {
    const { sourceId: source, targetId: target } = line
    if (source === target || !ids.has(source) || !ids.has(target)) return []
    const label = edgeLabelSize(line, isNumbered)
    return [{ source, target, ...(label && { label }) }]
  })
}

export function flowOf({ direction }: TidyOptions): GridBoard['flow'] {
  const isAsked = direction === 'horizontal' || direction === 'vertical'
  return { axis: direction === 'vertical' ? 'y' : 'x', isAsked }
}
