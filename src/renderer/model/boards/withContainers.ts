import type { Point } from '#renderer/geometry/rectangles.ts'

import { isContainerOf } from '../elements/landings.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { boundaryRect, isSubject } from './applicationBoundary.ts'

interface Drawn {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly showsDeployment: boolean
}

/** The moves, with those of the containers that an application takes along on its own board; these come last. */
export function withContainers<Move extends Point & { readonly id: string }>(
  { model, diagram, showsDeployment }: Drawn,
  moves: readonly Move[],
): readonly (Move | Placement)[] {
  const application = moves.find(({ id }) => isSubject(diagram, id))
  if (!application) return moves
  const elements = recordsById(model.elements)
  const drawn = boundaryRect(diagram, elements, showsDeployment)
  const [dx, dy] = [application.x - drawn.x, application.y - drawn.y]
  const moving = new Set(moves.map(({ id }) => id))
  const shifted = placedNodes(diagram).map((card) => ({ ...card, x: card.x + dx, y: card.y + dy }))
  // Its box may be drawn larger than it is stored.
  const box = shifted.find(({ id }) => id === application.id) ?? application
  return [
    ...moves.map((move) => (move === application ? box : move)),
    ...shifted.filter(({ id }) => !moving.has(id) && isContainerOf(elements, id, application.id)),
  ]
}
