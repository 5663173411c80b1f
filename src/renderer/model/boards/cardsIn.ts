import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'

import { placedNodes } from '../kinds/placements.ts'
import { type BoardOfModel, rectsIn } from './followedRoutes.ts'

/** Where the cards of a band lie, but for those that are about to move there. */
export function cardsIn(
  zone: Zone,
  { model, diagram }: BoardOfModel,
  except: readonly string[] = [],
): readonly Rect[] {
  const rectOf = rectsIn(model)
  return placedNodes(diagram)
    .filter((card) => !except.includes(card.id) && (card.zone ?? 'landscape') === zone)
    .flatMap((card) => rectOf(card) ?? [])
}
