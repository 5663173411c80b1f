import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

const EXIT = 8
const TRACK_STEP = 5
export const TRACKS = 6
const LANE_STEP = 7
const LANES_TOP = 6
const LANES_FOOT = 10

/** The room that lanes take above the columns. */
export function laneRoom(count: number): number {
  return LANES_TOP + count * LANE_STEP + LANES_FOOT
}

interface Ends {
  readonly source: Rect
  readonly target: Rect
  readonly sourceColumn: Rect
  readonly targetColumn: Rect
}

/**
 * The way from card to card: out into the gap beside the column, over the columns between where there is a lane for it,
 * and in from the gap beside the other.
 */
export function lanePath(
  { source, target, sourceColumn, targetColumn }: Ends,
  { lane, track }: { readonly lane: number | undefined; readonly track: number },
): readonly Point[] {
  const forward = targetColumn.x >= sourceColumn.x
  const beside = EXIT + track * TRACK_STEP
  const [start, end] = [sideOf(source, forward), sideOf(target, !forward)]
  const out = forward ? right(sourceColumn) + beside : sourceColumn.x - beside
  if (lane === undefined) return [start, { x: out, y: start.y }, { x: out, y: end.y }, end]

  const into = forward ? targetColumn.x - beside : right(targetColumn) + beside
  const top = LANES_TOP + lane * LANE_STEP
  return [start, { x: out, y: start.y }, { x: out, y: top }, { x: into, y: top }, { x: into, y: end.y }, end]
}

/** The way between two cards with nothing but words between them. */
export function straightPath(source: Rect, target: Rect): readonly Point[] {
  const forward = target.x >= source.x
  const [start, end] = [sideOf(source, forward), sideOf(target, !forward)]
  const middle = (start.x + end.x) / 2
  return [start, { x: middle, y: start.y }, { x: middle, y: end.y }, end]
}

const right = ({ x, width }: Rect) => x + width

function sideOf(card: Rect, isRight: boolean): Point {
  return { x: isRight ? right(card) : card.x, y: card.y + card.height / 2 }
}
