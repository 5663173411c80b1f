import { nearestSideAmong } from './closestSides.ts'
import { clamp, isStrictlyInside, type Point, type Rect } from './rectangles.ts'
import {
  HORIZONTAL_SIDES,
  isHorizontalSide,
  NORMALS,
  type Side,
  sideAnchors,
  SIDES,
  VERTICAL_SIDES,
} from './sides.ts'

/** How far a line leaves a fixed side before it turns. */
const SIDE_STUB = 24
const SAME_POINT = 0.01
const ATTACHED = 1

export interface EndAnchor extends Point {
  readonly position: Side
}

interface EndLeg {
  readonly anchor: EndAnchor
  /** What the line passes between the anchor and its first bend. */
  readonly stubs: readonly Point[]
}

/** Where a line with bends meets its card, given the bend nearest to it. */
export function routeEndAnchor(rect: Rect, bend: Point, fixedSide?: Side): EndAnchor {
  if (fixedSide) return routeEndLeg(rect, bend, fixedSide).anchor

  const anchors = sideAnchors(rect)
  const position = nearestSideAmong(anchors, bend, sidesInReach(rect, bend))
  const { x, y } = anchors[position]
  return isHorizontalSide(position)
    ? { position, x: clamp(bend.x, rect.x, rect.x + rect.width), y }
    : { position, x, y: clamp(bend.y, rect.y, rect.y + rect.height) }
}

export function routeEndLeg(rect: Rect, bend: Point, fixedSide?: Side): EndLeg {
  if (!fixedSide) return { anchor: routeEndAnchor(rect, bend), stubs: [] }

  const isHorizontal = isHorizontalSide(fixedSide)
  const normal = NORMALS[fixedSide]
  const middle = sideAnchors(rect)[fixedSide]
  const beyond = (bend.x - middle.x) * normal.x + (bend.y - middle.y) * normal.y

  // A bend that lies on the side may have been rounded into the card.
  if (beyond > -SAME_POINT && (isHorizontal ? spansX(rect, bend) : spansY(rect, bend))) {
    const facing = isHorizontal ? { x: bend.x, y: middle.y } : { x: middle.x, y: bend.y }
    return { anchor: { position: fixedSide, ...facing }, stubs: [] }
  }

  const stub = beyond > 0 ? Math.min(SIDE_STUB, beyond) : SIDE_STUB
  const out = { x: middle.x + normal.x * stub, y: middle.y + normal.y * stub }
  const across = isHorizontal ? { x: bend.x, y: out.y } : { x: out.x, y: bend.y }
  return { anchor: { position: fixedSide, ...middle }, stubs: stubBends(out, across, bend) }
}

/** The way from a fixed side to the first bend; a corner that would repeat its neighbour is left out. */
function stubBends(out: Point, across: Point, bend: Point): Point[] {
  return isSamePoint(across, out) || isSamePoint(across, bend) ? [out] : [out, across]
}

/** Whether the leg between the card and the bend is straight already. */
export function endLegAttaches(rect: Rect, bend: Point): boolean {
  if (isStrictlyInside(rect, bend)) return false
  const anchor = routeEndAnchor(rect, bend)
  return Math.abs(anchor.x - bend.x) <= ATTACHED || Math.abs(anchor.y - bend.y) <= ATTACHED
}

export function isSamePoint(one: Point, other: Point): boolean {
  return Math.abs(one.x - other.x) < SAME_POINT && Math.abs(one.y - other.y) < SAME_POINT
}

/** The sides that a straight leg from the bend can reach; all of them where none or every one can. */
function sidesInReach(rect: Rect, bend: Point): readonly Side[] {
  const byHorizontalLeg = spansY(rect, bend)
  if (byHorizontalLeg === spansX(rect, bend)) return SIDES
  return byHorizontalLeg ? VERTICAL_SIDES : HORIZONTAL_SIDES
}

function spansX(rect: Rect, { x }: Point): boolean {
  return x >= rect.x && x <= rect.x + rect.width
}

function spansY(rect: Rect, { y }: Point): boolean {
  return y >= rect.y && y <= rect.y + rect.height
}
