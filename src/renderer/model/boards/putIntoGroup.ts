import { boxAround } from '#renderer/geometry/placeInGroup.ts'
import { type Rect, rectHolds } from '#renderer/geometry/rectangles.ts'

import type { Command } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Placement } from '../kinds/placements.ts'
import { type BoardOfModel, rectsIn } from './followedRoutes.ts'
import { sheetAround, sheetCommands } from './landscapeSheet.ts'
import { placeCards } from './placeCards.ts'
import { figuresIn } from './seedPlacement.ts'

/** The group grows around a card that reaches past its box, and the landscape around the group. */
export function putIntoGroup(board: BoardOfModel, card: Placement): readonly Command[] {
  const { model, diagram } = board
  const box = diagram.geometry?.groups?.find(({ id }) => id === card.group)
  const rect = rectsIn(model)(card)
  if (!box || !rect || rectHolds(box, rect)) return placeCards(board, [card])

  const grown = boxAround(box, rect)
  const sheet = sheetAround(diagram, grown, figuresIn(model))
  return [
    setBox(diagram, box.id, grown),
    ...(sheet ? sheetCommands(board, { ...sheet, moved: [] }) : []),
    // Together, since a line between two of them follows both.
    ...placeCards(board, [...(sheet?.moved ?? []), card]),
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
