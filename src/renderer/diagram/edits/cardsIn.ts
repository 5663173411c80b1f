import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { placementRect } from '#renderer/geometry/cardFigures.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import type { BoardOfModel } from '#renderer/model/boards/followedRoutes.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

/** Where the cards of a band lie, but for those that are about to move there. */
export function cardsIn(
  zone: Zone,
  { model, diagram }: BoardOfModel,
  ...except: readonly string[]
): readonly Rect[] {
  const figureOf = figuresIn(model)
  return placedNodes(diagram).flatMap((card) => {
    const figure = figureOf(card.id, zone)
    const isBeside = !except.includes(card.id) && (card.zone ?? 'landscape') === zone
    return isBeside && figure ? [placementRect(figure, card)] : []
  })
}
