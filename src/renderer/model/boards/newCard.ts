import { NODE_SIZES, nodeFigure } from '#renderer/geometry/cardFigures.ts'
import { AIR_AROUND, GROUP_INSET, ZONE_INSET } from '#renderer/geometry/cascade.ts'
import { placeInGroup } from '#renderer/geometry/placeInGroup.ts'
import { expandRect, type Point, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import type { Command } from '../commands/command.ts'
import { cardsIn } from './cardsIn.ts'
import type { BoardOfModel } from './followedRoutes.ts'
import { newCardCommands, placeForNewCard } from './landscapeSheet.ts'
import { putIntoGroup } from './putIntoGroup.ts'
import { type CardSeed, figuresIn, slotObstaclesOn } from './seedPlacement.ts'

/** A band is drawn a little smaller than it is. */
const BAND_EDGE: Point = { x: 8, y: 8 }

/**
 * Draws an element that joins the board: where a person put it down, else at a free place. The model holds it already,
 * and `clearOf` are drawn lines that it keeps clear of.
 */
export function newCard(
  board: BoardOfModel,
  elementId: string,
  seed: CardSeed,
  clearOf?: readonly (readonly Point[])[],
): readonly Command[] {
  const { model, diagram } = board
  const figureOf = figuresIn(model)
  const obstacles = slotObstaclesOn(diagram, model.relations, figureOf, clearOf)
  const card = placeForNewCard(cardPutDown(seed, board), diagram, elementId, figureOf, obstacles)
  return card.placement.group === undefined
    ? newCardCommands(board, card)
    : putIntoGroup(board, card.placement)
}

/** Moved so that it lies whole in the group or the band of the point, and hides no other card. */
function cardPutDown(seed: CardSeed, board: BoardOfModel): CardSeed {
  const { position, ...unplaced } = seed
  const { zone, group } = unplaced
  const { geometry = { nodes: [] } } = board.diagram
  if (!position || !zone) return seed
  const { groups = [] } = geometry
  const box = groups.find(({ id }) => id === group)
  const inset = box ? GROUP_INSET : zone === 'landscape' ? ZONE_INSET : BAND_EDGE
  const area = box ?? zoneRect(zone, geometry)
  const size = NODE_SIZES[nodeFigure(seed, zone)]
  const within = (axis: 'x' | 'y', length: 'width' | 'height') =>
    Math.max(
      area[axis] + inset[axis],
      Math.min(position[axis], area[axis] + area[length] - inset[axis] - size[length]),
    )
  const place = { ...size, x: within('x', 'width'), y: within('y', 'height') }
  const cards = cardsIn(zone, board)
  if (!cards.some((card) => rectsIntersect(card, place))) return { ...seed, position: place }
  const others = groups.filter((each) => each !== box)
  if (box) return { ...seed, position: placeInGroup(box, place, cards, others) }
  const taken = [...cards, ...others].map((each) => expandRect(each, AIR_AROUND))
  const spot = spotNear(place, area, taken)
  // The landscape grows for a card that found its band full.
  if (cards.some((card) => rectsIntersect(card, { ...place, ...spot }))) return unplaced
  return { ...seed, position: spot }
}
