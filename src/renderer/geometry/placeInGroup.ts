import { AIR_AROUND, CASCADE_GAP_X, CASCADE_GAP_Y, GROUP_INSET } from './cascade.ts'
import { expandRect, type Point, type Rect, rectsIntersect, unionRects } from './rectangles.ts'
import { spotNear } from './spotNear.ts'

/**
 * Where a card joins a group without hiding another one: the free place of its box that is nearest to the card. In a
 * full group it comes beside or below the others, where the box can grow around it over nothing else.
 */
export function placeInGroup(
  box: Rect,
  card: Rect,
  cards: readonly Rect[],
  otherBoxes: readonly Rect[],
): Point {
  const { x, y } = GROUP_INSET
  const room = { x: box.x + x, y: box.y + y, width: box.width - 2 * x, height: box.height - y - x }
  const taken = cards.map((each) => expandRect(each, AIR_AROUND))
  const nearest = { ...card, ...spotNear(card, room, taken) }
  const held = unionRects(cards.filter((each) => rectsIntersect(each, box)))
  if (!held || !taken.some((each) => rectsIntersect(each, nearest))) return nearest

  const inTheWay = [...cards, ...otherBoxes].filter((each) => !rectsIntersect(each, box))
  const [least = nearest] = [
    { ...card, x: held.x + held.width + CASCADE_GAP_X, y: Math.max(room.y, held.y) },
    { ...card, x: Math.max(room.x, held.x), y: held.y + held.height + CASCADE_GAP_Y },
  ]
    .filter((place) => !inTheWay.some((each) => rectsIntersect(each, boxAround(box, place))))
    .toSorted((one, other) => areaOf(boxAround(box, one)) - areaOf(boxAround(box, other)))
  return least
}

/** The box of a group, grown around a card that reaches past it. */
export function boxAround(box: Rect, card: Rect): Rect {
  return unionRects([box, expandRect(card, GROUP_INSET.x)]) ?? box
}

const areaOf = ({ width, height }: Rect) => width * height
