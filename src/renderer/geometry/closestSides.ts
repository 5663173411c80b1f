import { distanceBetween, type Point, type Rect } from './rectangles.ts'
import { type FixedSides, NORMALS, type Side, sideAnchors, SIDES } from './sides.ts'

/** Outweighs any distance, so that a line leaves backwards only where its sides are fixed so. */
const FACING_AWAY_PENALTY = 1_000_000

/** Where a line meets its two cards. */
export interface EdgeAnchors {
  readonly sourcePosition: Side
  readonly sourceX: number
  readonly sourceY: number
  readonly targetPosition: Side
  readonly targetX: number
  readonly targetY: number
}

/** The sides by which a line joins two cards on the shortest way. */
export function closestSides(sourceRect: Rect, targetRect: Rect, fixed: FixedSides = {}): EdgeAnchors {
  const sources = sideAnchors(sourceRect)
  const targets = sideAnchors(targetRect)
  const targetSides = fixed.targetSide ? [fixed.targetSide] : SIDES
  const sourceSides = fixed.sourceSide ? [fixed.sourceSide] : SIDES

  // Asked for every line of a board at each edit: nothing is made for the pairs that are not chosen.
  let least = Infinity
  let [sourcePosition, targetPosition] = [sourceSides[0]!, targetSides[0]!]
  for (const from of sourceSides) {
    for (const to of targetSides) {
      const [source, target] = [sources[from], targets[to]]
      const score =
        distanceBetween(source, target) + facingAway(from, source, target) + facingAway(to, target, source)
      if (score >= least) continue
      least = score
      sourcePosition = from
      targetPosition = to
    }
  }
  const [source, target] = [sources[sourcePosition], targets[targetPosition]]
  return {
    sourcePosition,
    sourceX: source.x,
    sourceY: source.y,
    targetPosition,
    targetX: target.x,
    targetY: target.y,
  }
}

/** The side whose middle is nearest to the point; of equals the first. */
export function nearestSideAmong(
  anchors: Readonly<Record<Side, Point>>,
  point: Point,
  sides: readonly Side[],
): Side {
  const costOf = (side: Side) =>
    distanceBetween(anchors[side], point) + facingAway(side, anchors[side], point)
  return sides.reduce((best, side) => (costOf(side) < costOf(best) ? side : best))
}

function facingAway(side: Side, from: Point, to: Point): number {
  const normal = NORMALS[side]
  return normal.x * (to.x - from.x) + normal.y * (to.y - from.y) < 0 ? FACING_AWAY_PENALTY : 0
}
