import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

/** A box at which a line ends, and the row in it that is meant. */
export interface End {
  readonly box: Rect
  readonly at?: Point | undefined
}

/** How far left of a box a line bends that joins two of its rows. */
const HOOK = 14
/** Ends that are nearly level are joined by a straight line. */
const LEVEL = 1

export function anchorOf({ box, at }: End): Point {
  return at ?? { x: box.x + box.width / 2, y: box.y + box.height / 2 }
}

/** The shortest way between two boxes, whatever lies between them. */
export function plainRoute(from: End, to: End): readonly Point[] {
  const [a, b] = [anchorOf(from), anchorOf(to)]
  const [one, other] = [from.box, to.box]
  const isApart = other.y + other.height <= one.y || one.y + one.height <= other.y
  if (isApart) {
    const isDown = other.y >= one.y + one.height
    const start = isDown ? one.y + one.height : one.y
    const end = isDown ? other.y : other.y + other.height
    if (Math.abs(a.x - b.x) < LEVEL)
      return [
        { x: a.x, y: start },
        { x: a.x, y: end },
      ]
    const y = (start + end) / 2
    return [
      { x: a.x, y: start },
      { x: a.x, y },
      { x: b.x, y },
      { x: b.x, y: end },
    ]
  }
  const isRight = other.x >= one.x
  const start = isRight ? one.x + one.width : one.x
  const end = isRight ? other.x : other.x + other.width
  if (Math.abs(a.y - b.y) < LEVEL)
    return [
      { x: start, y: a.y },
      { x: end, y: a.y },
    ]
  const x = (start + end) / 2
  return [
    { x: start, y: a.y },
    { x, y: a.y },
    { x, y: b.y },
    { x: end, y: b.y },
  ]
}

/** Between two rows of one box, around its left edge. */
export function hookRoute(from: End, to: End): readonly Point[] {
  const { x } = from.box
  const [a, b] = [anchorOf(from), anchorOf(to)]
  return [
    { x, y: a.y },
    { x: x - HOOK, y: a.y },
    { x: x - HOOK, y: b.y },
    { x, y: b.y },
  ]
}
