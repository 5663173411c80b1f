import type { Point, Rect } from './rectangles.ts'
import { type FixedSides, NORMALS, type Side, sideAnchors, SIDES } from './sides.ts'

/** Outweighs any distance, so that a line leaves backwards only where its sides are fixed so. */
const FACING_AWAY_PENALTY = 1_000_000

export interface SideChoice {
  readonly score: number
  readonly sourcePosition: Side
  readonly sourceX: number
  readonly sourceY: number
  readonly targetPosition: Side
  readonly targetX: number
  readonly targetY: number
}

export interface SidePick extends Point {
  readonly score: number
  readonly position: Side
}

/** The sides by which a line joins two cards on the shortest way. */
export function closestSides(sourceRect: Rect, targetRect: Rect, fixed: FixedSides = {}): SideChoice {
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
        Math.hypot(target.x - source.x, target.y - source.y) +
        facingAway(from, source, target) +
        facingAway(to, target, source)
      if (score >= least) continue
      least = score
      sourcePosition = from
      targetPosition = to
    }
  }
  const [source, target] = [sources[sourcePosition], targets[targetPosition]]
  return {
    score: least,
    sourcePosition,
    sourceX: source.x,
    sourceY: source.y,
    targetPosition,
    targetX: target.x,
    targetY: target.y,
  }
}

export function nearestSideAmong(rect: Rect, point: Point, sides: readonly Side[]): SidePick {
  const anchors = sideAnchors(rect)
  return leastScore(
    sides.map((position) => {
      const { x, y } = anchors[position]
      const score = Math.hypot(point.x - x, point.y - y) + facingAway(position, { x, y }, point)
      return { score, position, x, y }
    }),
  )
}

function facingAway(side: Side, from: Point, to: Point): number {
  const normal = NORMALS[side]
  return normal.x * (to.x - from.x) + normal.y * (to.y - from.y) < 0 ? FACING_AWAY_PENALTY : 0
}

/** The first wins among equals. */
function leastScore<T extends { readonly score: number }>(candidates: readonly T[]): T {
  return candidates.reduce((best, each) => (each.score < best.score ? each : best))
}
