import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'

import { placedNodes } from '../kinds/placements.ts'
import { type BoardOfModel, rectsIn } from './followedRoutes.ts'

/** Where the cards of a band lie, but for one that is about to move there. */
export function cardsIn(zone: Zone, { model, diagram }: BoardOfModel, except?: string): readonly Rect[] {
  const rectOf = rectsIn(model)
  return placedNodes(diagram)
    .filter((card) => card.id !== except && (card.zone ?? 'landscape') === zone)
    .flatMap((card) => rectOf(card) ?? [])
}
