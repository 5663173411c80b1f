import { boxAround } from '#renderer/geometry/placeInGroup.ts'
import { type Rect, rectCenter, rectContains, rectHolds } from '#renderer/geometry/rectangles.ts'

import type { Command } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import { fileUnder } from './fileUnder.ts'
import { type BoardOfModel, rectsIn } from './followedRoutes.ts'
import { sheetAround, sheetCommands } from './landscapeSheet.ts'
import { placeCards } from './placeCards.ts'
import { figuresIn } from './seedPlacement.ts'

/** The group grows around cards that reach past its box, and the landscape around the group. */
export function putIntoGroup(
  board: BoardOfModel,
  groupId: string,
  cards: readonly Placement[],
): readonly Command[] {
  const { model, diagram } = board
  const box = diagram.geometry?.groups?.find(({ id }) => id === groupId)
  const rectOf = rectsIn(model)
  const grown = box && cards.flatMap((card) => rectOf(card) ?? []).reduce<Rect>(grownAround, box)
  if (!grown || grown === box) return placeCards(board, cards)

  const sheet = sheetAround(diagram, grown, figuresIn(model))
  return [
    setBox(diagram, groupId, grown),
    ...fileUnder(diagram, cardsTakenIn(board, box, grown), groupId),
    ...(sheet ? sheetCommands(board, { ...sheet, moved: [] }) : []),
    // Together, since a line between two of them follows both.
    ...placeCards(board, [...(sheet?.moved ?? []), ...cards]),
  ]
}

/** The box of a group, grown around a card that reaches past it. */
export const grownAround = (box: Rect, card: Rect) => (rectHolds(box, card) ? box : boxAround(box, card))

/** The cards of the landscape whose middle lies in a box, without those of other groups. */
export function cardsLyingIn(
  { model, diagram }: BoardOfModel,
  box: Rect,
  groupId?: string,
): readonly string[] {
  const rectOf = rectsIn(model)
  return placedNodes(diagram)
    .filter(({ zone = 'landscape', group = groupId }) => zone === 'landscape' && group === groupId)
    .filter((card) => {
      const rect = rectOf(card)
      return rect && rectContains(box, rectCenter(rect))
    })
    .map(({ id }) => id)
}

/**
 * The cards of no group that come to lie in a box as it changes. Those that lay in it before stay out: they stood between
 * cards that were chosen for the group.
 */
export function cardsTakenIn(board: BoardOfModel, before: Rect, after: Rect): readonly string[] {
  const left = new Set(cardsLyingIn(board, before))
  return cardsLyingIn(board, after).filter((id) => !left.has(id))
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
