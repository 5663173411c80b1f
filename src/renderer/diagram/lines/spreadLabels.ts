import {
  expandRect,
  type Point,
  type Rect,
  rectAt,
  rectCenter,
  rectContains,
  rectsIntersect,
} from '#renderer/geometry/rectangles.ts'

/** How often a label is pushed on before it stays where it then is. */
const TRIES = 12
const GAP = 3
/** How near to its line the middle of a label lies that nobody put elsewhere. */
const ON_LINE = 4
/** How much room the head of a line takes. */
const HEAD = 10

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

interface Shift {
  readonly dx: number
  readonly dy: number
}

export const NO_SLIDE: Shift = { dx: 0, dy: 0 }

/** The shift along its own line by which a label no longer covers a card. */
export function slideAlong(box: Rect, line: readonly Point[], cards: readonly Rect[]): Shift {
  if (!cards.some((card) => rectsIntersect(card, box))) return NO_SLIDE
  return shiftsAlong(box, line, cards)[0] ?? NO_SLIDE
}

/** To each point of the line where the label covers nothing of that, the nearest first. */
function shiftsAlong(box: Rect, line: readonly Point[], keepOff: readonly Rect[]): readonly Shift[] {
  const center = rectCenter(box)
  return line
    .map(({ x, y }) => ({ dx: x - center.x, dy: y - center.y }))
    .filter(({ dx, dy }) => {
      const there = { ...box, x: box.x + dx, y: box.y + dy }
      return !keepOff.some((other) => rectsIntersect(other, there))
    })
    .toSorted((one, other) => Math.hypot(one.dx, one.dy) - Math.hypot(other.dx, other.dy))
}

/** A straight part of a line. */
export interface Leg {
  readonly line: string
  readonly rect: Rect
  /** Where it meets a card. */
  readonly ends?: readonly Point[]
}

/**
 * The shift of a label, under the id of its line, along that line to where it leaves the ends of the line free and hides
 * as few others as can be: the head of a hidden one would seem to come out of the label. Nothing where no place is
 * better, or where somebody put the label beside its line.
 */
export function slideOffLines(
  box: LabelBox,
  way: () => readonly Point[],
  legs: readonly Leg[],
  cards: readonly Rect[],
): Shift | undefined {
  const hiddenBy = (label: Rect) =>
    legs.filter(({ line, rect }) => line !== box.id && rectsIntersect(rect, label)).length
  const own = legs.filter(({ line }) => line === box.id)
  const middle = rectCenter(box)
  if (!own.some(({ rect }) => rectContains(expandRect(rect, ON_LINE), middle))) return undefined
  const hidesEnd = own.some(({ ends = [] }) => ends.some((end) => rectsIntersect(headAt(end), box)))
  const hidden = hiddenBy(box) + Number(hidesEnd)
  if (hidden === 0) return undefined

  const line = way()
  const heads = [...line.slice(0, 1), ...line.slice(-1)].map(headAt)
  const [best] = shiftsAlong(box, line, [...cards, ...heads])
    .map(({ dx, dy }) => ({ dx, dy, hides: hiddenBy({ ...box, x: box.x + dx, y: box.y + dy }) }))
    .toSorted((one, other) => one.hides - other.hides)
  return best && best.hides < hidden ? { dx: best.dx, dy: best.dy } : undefined
}

const headAt = (end: Point) => expandRect(rectAt(end), HEAD)
