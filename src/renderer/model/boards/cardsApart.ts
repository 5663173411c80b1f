import type { Command } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { diagramWithLivePlacements, type Placement, placedNodes } from '../kinds/placements.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { placeOn } from './boardCommands.ts'
import { figuresIn, seedPlacement } from './seedPlacement.ts'

/**
 * Moves cards that lie exactly on another to a free place. Two people who add a card at the same time are both
 * offered the same place, and the card below could no longer be seen. Given which cards may move, the others stay.
 */
export function cardsApart(model: StoredModel, mayMove?: ReadonlySet<string>): readonly Command[] {
  return model.diagrams.flatMap((diagram) => {
    const moved = movedOn(diagram, model, mayMove)
    return moved.length > 0 ? [placeOn(diagram.id, moved)] : []
  })
}

function movedOn(
  diagram: StoredDiagram,
  model: StoredModel,
  mayMove?: ReadonlySet<string>,
): readonly Placement[] {
  // A board that is still to be laid out, or has no places of its own, puts its cards apart itself.
  if (!diagram.geometry || diagram.geometry.needsLayout) return []
  const figureOf = figuresIn(model)
  const elements = recordsById(model.elements)
  const hasPlace = new Set(diagram.geometry.nodes.map(({ id }) => id))
  const taken = new Set<string>()
  const moved: Placement[] = []
  let board = diagram
  for (const card of placedNodes(diagram)) {
    const { id, zone = 'landscape', group, x, y } = card
    const corner = `${zone} ${x} ${y}`
    const element = elements.get(id)
    if (!element || !hasPlace.has(id) || id === diagram.applicationElementId) continue
    // In a group there may be no free place that is still the group's.
    if (!taken.has(corner) || group !== undefined || mayMove?.has(id) === false) {
      taken.add(corner)
      continue
    }
    const place = seedPlacement({ ...element, zone }, board, id, figureOf)
    const next = { ...card, x: place.x, y: place.y }
    moved.push(next)
    board = diagramWithLivePlacements(board, [next])
  }
  return moved
}
