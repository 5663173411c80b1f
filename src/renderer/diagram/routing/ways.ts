import { clamp, expandRect, type Point, type Rect } from '#renderer/geometry/rectangles.ts'
import { segmentRectClip } from '#renderer/geometry/segments.ts'
import { NORMALS, type Side } from '#renderer/geometry/sides.ts'

/** A whole line, from the point asked for at its source to the one at its target. */
export type Way = readonly Point[]

const EPS = 0.000001

/** Leads a way that the library moved aside back to the point where it was to begin, by corners instead of a slant. */
export function startedAt(
  way: Way,
  asked: Point,
  stub?: { readonly side: Side; readonly length: number },
): Way {
  const [first, second] = way
  if (!first || !second || isSame(first, asked)) return way
  if (!stub) {
    const isLevel = Math.abs(second.y - first.y) <= EPS
    const corner = isLevel ? { x: asked.x, y: first.y } : { x: first.x, y: asked.y }
    return withoutIdlePoints([asked, corner, ...way])
  }

  const { x, y } = NORMALS[stub.side]
  const ahead = (second.x - first.x) * x + (second.y - first.y) * y
  const out = clamp(ahead, 0, stub.length)
  return withoutIdlePoints([
    asked,
    { x: asked.x + x * out, y: asked.y + y * out },
    { x: first.x + x * out, y: first.y + y * out },
    ...way.slice(1),
  ])
}

/** Takes out points that repeat the one before them, lie on a straight run or are the tip of a spike. */
export function withoutIdlePoints(way: Way): Way {
  const kept: Point[] = []
  for (const point of way) {
    while (kept.length > 1 && areInLine(kept.at(-2)!, kept.at(-1)!, point)) kept.pop()
    const last = kept.at(-1)
    if (!last || !isSame(last, point)) kept.push(point)
  }
  return kept
}

/** How often the way runs through one of the rectangles. */
export function pathHitsObstacles(way: Way, rects: readonly Rect[]): number {
  let hits = 0
  for (const rect of rects) {
    for (let i = 1; i < way.length; i++) if (segmentIntersectsRect(way[i - 1]!, way[i]!, rect)) hits += 1
  }
  return hits
}

/** Running along an edge or touching a corner is not running through. */
function segmentIntersectsRect(from: Point, to: Point, rect: Rect): boolean {
  if (Math.max(from.x, to.x) <= rect.x || Math.min(from.x, to.x) >= rect.x + rect.width) return false
  if (Math.max(from.y, to.y) <= rect.y || Math.min(from.y, to.y) >= rect.y + rect.height) return false
  const clip = segmentRectClip(from, to, rect)
  if (!clip || clip[1] - clip[0] <= EPS) return false
  const middle = (clip[0] + clip[1]) / 2
  const at = { x: from.x + (to.x - from.x) * middle, y: from.y + (to.y - from.y) * middle }
  const inner = expandRect(rect, -EPS)
  return at.x > inner.x && at.x < inner.x + inner.width && at.y > inner.y && at.y < inner.y + inner.height
}

/** To hundredths: the library leaves traces of its arithmetic, and so does parting the lines. */
export function roundedWay(way: Way): Way {
  return way.map(({ x, y }) => ({ x: rounded(x), y: rounded(y) }))
}

export function rounded(value: number): number {
  const hundredths = Math.round(value * 100) / 100
  return Number.isFinite(hundredths) ? hundredths : value
}

function isSame(one: Point, other: Point): boolean {
  return Math.abs(one.x - other.x) <= EPS && Math.abs(one.y - other.y) <= EPS
}

function areInLine(from: Point, at: Point, to: Point): boolean {
  return Math.abs((at.x - from.x) * (to.y - at.y) - (at.y - from.y) * (to.x - at.x)) <= EPS
}
