import { endLegAttaches, routeEndAnchor } from './lineEnds.ts'
import { isStrictlyInside, type Point, type Rect, rectCenter } from './rectangles.ts'
import { AXIS_EPSILON, type LegAxis, legAxis } from './segments.ts'

const JOG_STUB = 24

/** Moves a leg across its own axis, together with the legs beside it that run on in the same line. */
export function moveSegment(
  polyline: readonly Point[],
  segmentIndex: number,
  delta: Point,
): readonly Point[] {
  const [from, to] = [polyline[segmentIndex], polyline[segmentIndex + 1]]
  if (!from || !to) return polyline

  const axis = legAxis(from, to)
  const shift = across(axis, delta)
  if (shift.x === 0 && shift.y === 0) return polyline

  const first = runEnd(polyline, segmentIndex, -1, axis)
  const last = runEnd(polyline, segmentIndex + 1, 1, axis)
  return polyline.map((point, i) => (i >= first && i <= last ? moved(point, shift) : point))
}

/** The part of a move that shifts a leg of this axis; along itself a leg does not move. */
export function across(axis: LegAxis, { x, y }: Point): Point {
  if (axis === 'diagonal') return { x, y }
  return axis === 'horizontal' ? { x: 0, y } : { x, y: 0 }
}

/** The last point reached from `index` in steps of `step` over legs of the same axis. */
export function runEnd(points: readonly Point[], index: number, step: 1 | -1, axis: LegAxis): number {
  if (axis === 'diagonal') return index
  const [here, next] = [points[index], points[index + step]]
  return here && next && legAxis(here, next) === axis ? runEnd(points, index + step, step, axis) : index
}

export function moved(point: Point, by: Point): Point {
  return { x: point.x + by.x, y: point.y + by.y }
}

/** Takes out what a leg lacks to being straight, each point on the one before it. */
export function snapOrthogonal(points: readonly Point[], tolerance = AXIS_EPSILON): readonly Point[] {
  const snapped: Point[] = []
  for (const { x, y } of points) {
    const before = snapped.at(-1) ?? { x, y }
    snapped.push({
      x: Math.abs(x - before.x) <= tolerance ? before.x : x,
      y: Math.abs(y - before.y) <= tolerance ? before.y : y,
    })
  }
  return snapped.every(({ x, y }, i) => x === points[i]?.x && y === points[i]?.y) ? points : snapped
}

/** The bends that a drag pulls out of a line without any; `axis` is the one on which it leaves its source. */
export function jogFromStraight(
  start: Point,
  end: Point,
  delta: Point,
  axis: 'horizontal' | 'vertical',
): Point[] {
  if (axis === 'vertical') {
    return jogFromStraight(mirrored(start), mirrored(end), mirrored(delta), 'horizontal').map(mirrored)
  }

  if (Math.abs(start.y - end.y) > AXIS_EPSILON) {
    const x = (start.x + end.x) / 2 + delta.x
    return delta.x === 0
      ? []
      : [
          { x, y: start.y },
          { x, y: end.y },
        ]
  }

  if (delta.y === 0) return []
  const stub = Math.min(JOG_STUB, Math.abs(end.x - start.x) / 4) * (end.x < start.x ? -1 : 1)
  return [
    { x: start.x + stub, y: start.y + delta.y },
    { x: end.x - stub, y: end.y + delta.y },
  ]
}

/** The bend that lets the leg from the card to `first` run straight; nothing where none is needed or none helps. */
function connectorBend(rect: Rect, first: Point, second: Point): Point | undefined {
  if (endLegAttaches(rect, first) || isStrictlyInside(rect, first)) return undefined
  const axis = legAxis(first, second)
  if (axis === 'diagonal') return undefined
  const center = rectCenter(rect)
  return axis === 'horizontal' ? { x: first.x, y: center.y } : { x: center.x, y: first.y }
}

/** The bends without those that the line's own cards cover, with those by which it meets both cards square on. */
export function squareBends(
  waypoints: readonly Point[],
  sourceRect: Rect,
  targetRect: Rect,
): readonly Point[] {
  const left = waypoints.slice(waypoints.findLastIndex((point) => isStrictlyInside(sourceRect, point)) + 1)
  const covered = left.findIndex((point) => isStrictlyInside(targetRect, point))
  const open = covered < 0 ? left : left.slice(0, covered)
  const [bend, ...more] = open
  const isAside = bend && !endLegAttaches(sourceRect, bend) && !endLegAttaches(targetRect, bend)
  return isAside && more.length === 0
    ? bendsBy(bend, sourceRect, targetRect)
    : attachEnds(open, sourceRect, targetRect)
}

/** The way past a point beside both cards: straight through it where they lie on either side, else it turns there. */
function bendsBy(bend: Point, sourceRect: Rect, targetRect: Rect): Point[] {
  const [from, to] = [rectCenter(sourceRect), rectCenter(targetRect)]
  const isBetween = (at: 'x' | 'y') => (from[at] - bend[at]) * (to[at] - bend[at]) < 0
  const isLevel = isBetween('x')
  const isUpright = !isLevel && isBetween('y')
  return [
    isUpright ? { x: bend.x, y: from.y } : { x: from.x, y: bend.y },
    ...(isLevel || isUpright ? [] : [bend]),
    isLevel ? { x: to.x, y: bend.y } : { x: bend.x, y: to.y },
  ]
}

/** Adds the bends by which a line meets both of its cards square on. */
export function attachEnds(interior: readonly Point[], sourceRect: Rect, targetRect: Rect): readonly Point[] {
  const [first, last] = [interior[0], interior.at(-1)]
  if (!first || !last) return interior

  const startBend = connectorBend(sourceRect, first, interior[1] ?? routeEndAnchor(targetRect, first))
  const started = startBend ? [startBend, ...interior] : interior
  const endBend = connectorBend(targetRect, last, started.at(-2) ?? routeEndAnchor(sourceRect, last))
  return endBend ? [...started, endBend] : started
}

function mirrored({ x, y }: Point): Point {
  return { x: y, y: x }
}
