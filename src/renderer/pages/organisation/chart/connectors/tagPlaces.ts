import { lengthOf, pointAlong } from '#renderer/geometry/polyline.ts'
import {
  expandRect,
  type Point,
  type Rect,
  rectAt,
  rectsIntersect,
  type Size,
  unionRects,
} from '#renderer/geometry/rectangles.ts'

/** The words on a line, and the way that it takes. */
export interface Tag extends Size {
  readonly points: readonly Point[]
}

/** Shares of the line at which its words are tried, the best first. */
const SHARES = [0.5, 0.4, 0.6, 0.3, 0.7, 0.2, 0.8, 0.12, 0.88]
/** Beside so many of them a place is looked for, too. */
const BESIDE = 3

/** Further off, in pixels, words would seem to belong to something else. */
const REACH = { x: 64, y: 32 }

/** Places around one, the nearest first; up and down counts double, since words are wide. */
const NEARBY: readonly Point[] = steps(REACH.x, 16)
  .flatMap((x) => steps(REACH.y, 8).map((y) => ({ x, y })))
  .filter(({ x, y }) => x !== 0 || y !== 0)
  .toSorted((one, other) => Math.hypot(one.x, 2 * one.y) - Math.hypot(other.x, 2 * other.y))

function steps(reach: number, step: number): readonly number[] {
  return Array.from({ length: (2 * reach) / step + 1 }, (_, at) => at * step - reach)
}

/** The middle of each tag, clear of the boxes and of the tags before it; nothing for one that has no room at its line. */
export function tagPlaces(tags: readonly Tag[], boxes: readonly Rect[]): readonly (Point | undefined)[] {
  const taken = [...boxes]
  return tags.map(({ points, width, height }) => {
    const reach = expandRect(unionRects(points.map(rectAt))!, REACH.x + width)
    const near = taken.filter((box) => rectsIntersect(box, reach))
    const around = ({ x, y }: Point): Rect => ({ x: x - width / 2, y: y - height / 2, width, height })
    const isFree = (place: Point) => !near.some((box) => rectsIntersect(box, around(place)))
    const length = lengthOf(points)
    const onLine = SHARES.map((share) => pointAlong(points, share * length))
    const beside = onLine
      .slice(0, BESIDE)
      .flatMap((point) => NEARBY.map(({ x, y }) => ({ x: point.x + x, y: point.y + y })))
    const place = onLine.find(isFree) ?? beside.find(isFree)
    if (place) taken.push(around(place))
    return place
  })
}
