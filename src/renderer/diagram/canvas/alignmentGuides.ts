import type { Rect } from '#renderer/geometry/rectangles.ts'

/** In board units; a card that is further off does not snap. */
const SNAP_DISTANCE = 6

/** Where guides are drawn, and where the dragged card snaps to. */
export interface HelperLines {
  readonly vertical?: number
  readonly snapX?: number
  readonly horizontal?: number
  readonly snapY?: number
}

export const NO_HELPER_LINES: HelperLines = {}

/** The card or cards that stand on one line with the dragged one, on each axis by itself. */
export function getHelperLines(dragged: Rect, others: readonly Rect[]): HelperLines {
  const across = nearestGuide(
    { at: dragged.x, length: dragged.width },
    others.map(({ x, width }) => ({ at: x, length: width })),
  )
  const along = nearestGuide(
    { at: dragged.y, length: dragged.height },
    others.map(({ y, height }) => ({ at: y, length: height })),
  )
  return {
    ...(across && { vertical: across.guide, snapX: across.snap }),
    ...(along && { horizontal: along.guide, snapY: along.snap }),
  }
}

interface Span {
  readonly at: number
  readonly length: number
}

interface Guide {
  readonly guide: number
  readonly snap: number
}

function nearestGuide({ at, length }: Span, others: readonly Span[]): Guide | undefined {
  let best: Guide | undefined
  let least = SNAP_DISTANCE
  for (const other of others) {
    const end = other.at + other.length
    // Most cards of a board are out of reach, and this is asked at each step of a drag.
    if (at <= other.at - length - least || at >= end + least) continue
    const middle = other.at + other.length / 2
    const guides = [
      { guide: other.at, snap: other.at },
      { guide: end, snap: end },
      { guide: end, snap: end - length },
      { guide: other.at, snap: other.at - length },
      { guide: middle, snap: middle - length / 2 },
    ]
    for (const each of guides) {
      const distance = Math.abs(at - each.snap)
      if (distance < least) [best, least] = [each, distance]
    }
  }
  return best
}
