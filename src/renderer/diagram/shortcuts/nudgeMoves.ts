import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import { placedNodes } from '#renderer/model/boards/placements.ts'
import { given } from '#shared/given.ts'

import type { BoardSelection } from '../editor/boardSelection.ts'
import type { CardMove } from '../editor/editorActions.ts'

/** Moves of the selected cards that leave each in its band and its group. */
export function nudgeMoves(
  diagram: StoredDiagram,
  { elementIds }: BoardSelection,
  dx: number,
  dy: number,
): readonly CardMove[] {
  const cards = new Map(placedNodes(diagram).map((card) => [card.id, card]))
  return elementIds.flatMap((id) => {
    const card = cards.get(id)
    return card
      ? [{ id, x: card.x + dx, y: card.y + dy, ...given({ zone: card.zone, group: card.group }) }]
      : []
  })
}
