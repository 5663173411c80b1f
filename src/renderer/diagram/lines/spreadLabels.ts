import { type Point, type Rect, rectCenter, rectsIntersect } from '#renderer/geometry/rectangles.ts'

/** How often a label is pushed on before it stays where it then is. */
const TRIES = 12
const GAP = 3

export interface LabelBox extends Rect {
  readonly id: string
}

/** How far each label moves up or down so that none covers a card, a handle or another label. */
export function spreadLabels(
  boxes: readonly LabelBox[],
  keepOff: readonly Rect[],
  maxMove = Infinity,
): Map<string, number> {
  const taken = [...keepOff]
  const moves = new Map<string, number>()
  const inOrder = boxes.toSorted(
    (one, other) => one.y - other.y || one.x - other.x || (one.id < other.id ? -1 : 1),
  )
  for (const box of inOrder) {
    const pushed = clearOf(box, taken)
    const move = pushed - box.y
    const isTooFar = Math.abs(move) > maxMove
    if (move !== 0 && !isTooFar) moves.set(box.id, move)
    taken.push(isTooFar ? box : { ...box, y: pushed })
  }
  return moves
}

/** The top of the label once nothing is under it. Only the first push may lead up, or it would swing for ever. */
function clearOf(box: Rect, taken: readonly Rect[]): number {
  let { y } = box
  for (let attempt = 0; attempt < TRIES; attempt++) {
    const now = { ...box, y }
    const under = taken.find((rect) => rectsIntersect(rect, now))
    if (!under) break
    const down = under.y + under.height + GAP
    const up = under.y - GAP - box.height
    y = attempt === 0 && y - up < down - y ? up : down
  }
  return y
}

const NO_SLIDE = { dx: 0, dy: 0 }

/** The shift along its own line by which a label no longer covers a card. */
export function slideAlong(
  box: Rect,
  line: readonly Point[],
  cards: readonly Rect[],
): { readonly dx: number; readonly dy: number } {
  const covers = (rect: Rect) => cards.some((card) => rectsIntersect(card, rect))
  if (!covers(box)) return NO_SLIDE
  const center = rectCenter(box)
  const [nearest] = line
    .map(({ x, y }) => ({ dx: x - center.x, dy: y - center.y }))
    .filter(({ dx, dy }) => !covers({ ...box, x: box.x + dx, y: box.y + dy }))
    .toSorted((one, other) => Math.hypot(one.dx, one.dy) - Math.hypot(other.dx, other.dy))
  return nearest ?? NO_SLIDE
}
