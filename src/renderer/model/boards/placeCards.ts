import type { Command } from '../commands/command.ts'
import type { Placement } from '../kinds/placements.ts'
import { placeOn } from './boardCommands.ts'
import { type BoardOfModel, followedRoutes } from './followedRoutes.ts'
import { routeCommands } from './routeCommands.ts'
import { steppingAside } from './steppingAside.ts'

/** Puts cards on a board, or moves them, with all that goes along. */
export function placeCards(board: BoardOfModel, cards: readonly Placement[]): readonly Command[] {
  const { id } = board.diagram
  const placed = [...cards, ...steppingAside(board, cards)]
  return [placeOn(id, placed), ...routeCommands(id, followedRoutes(board, placed))]
}
