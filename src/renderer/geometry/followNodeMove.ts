import { across, moved, runEnd } from './lineBends.ts'
import { routeEndAnchor } from './lineEnds.ts'
import type { EdgeRoute } from './lineRoutes.ts'
import type { Point, Rect } from './rectangles.ts'
import { AXIS_EPSILON, distanceToSegment, legAxis } from './segments.ts'

const LABEL_FOLLOW_DISTANCE = 24

/** Lets the end of a line that was drawn by hand go with its card, and the rest of the line stay. */
export function followNodeMove<R extends EdgeRoute>(
  route: R,
  before: Rect,
  after: Rect,
  isSource: boolean,
): R {
  const { waypoints, labelPosition } = route
  const delta = { x: after.x - before.x, y: after.y - before.y }
  const endIndex = isSource ? 0 : waypoints.length - 1
  const inwards = isSource ? 1 : -1
  const bend = waypoints[endIndex]
  if (!bend || (delta.x === 0 && delta.y === 0)) return route

  const anchor = routeEndAnchor(before, bend)
  const isGlued = Math.abs(anchor.x - bend.x) <= AXIS_EPSILON && Math.abs(anchor.y - bend.y) <= AXIS_EPSILON
  const [from, to] = isGlued ? [bend, waypoints[endIndex + inwards]] : [anchor, bend]
  const axis = to ? legAxis(from, to) : 'diagonal'
  const shift = across(axis, delta)
  if ((axis === 'diagonal' && !isGlued) || (shift.x === 0 && shift.y === 0)) return route

  const lastIndex = runEnd(waypoints, endIndex, inwards, axis)
  const isInRun = (i: number) => (i - endIndex) * inwards >= 0 && (lastIndex - i) * inwards >= 0
  const follow = (point: Point, i: number) => {
    if (!isInRun(i)) return point
    return moved(point, isGlued && i === endIndex ? delta : shift)
  }
  const goesAlong =
    labelPosition && distanceToSegment(labelPosition, from, to ?? from) <= LABEL_FOLLOW_DISTANCE
  return {
    ...route,
    waypoints: waypoints.map(follow),
    ...(goesAlong && { labelPosition: moved(labelPosition, shift) }),
  }
}
