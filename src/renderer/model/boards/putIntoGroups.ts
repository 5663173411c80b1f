import { boxAround } from '#renderer/geometry/placeInGroup.ts'
import { type Rect, rectHolds } from '#renderer/geometry/rectangles.ts'

import type { Command } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Placement } from '../kinds/placements.ts'
import { type BoardOfModel, rectsIn } from './followedRoutes.ts'
import { sheetAround, sheetCommands } from './landscapeSheet.ts'
import { placeCards } from './placeCards.ts'
import { figuresIn } from './seedPlacement.ts'

/** Each group grows around a card that reaches past its box, and the landscape around the group. */
export function putIntoGroups(board: BoardOfModel, cards: readonly Placement[]): readonly Command[] {
  const { model, diagram } = board
  const rectOf = rectsIn(model)
  const rooms = cards.flatMap((card) => {
    const box = diagram.geometry?.groups?.find(({ id }) => id === card.group)
    const rect = rectOf(card)
    if (!box || !rect || rectHolds(box, rect)) return []
    const grown = boxAround(box, rect)
    const sheet = sheetAround(diagram, grown, figuresIn(model))
    const resized = sheet ? sheetCommands(board, { ...sheet, moved: [] }) : []
    return [{ commands: [setBox(diagram, box.id, grown), ...resized], moved: sheet?.moved ?? [] }]
  })
  return [
    ...rooms.flatMap(({ commands }) => commands),
    // Together, since a line between two of them follows both.
    ...placeCards(board, [...rooms.flatMap(({ moved }) => moved), ...cards]),
  ]
}

export const setBox = (
  { id: diagramId }: StoredDiagram,
  id: string,
  { x, y, width, height }: Rect,
): Command => ({
  type: 'box.set',
  diagramId,
  boxes: [{ id, x, y, width, height }],
})
