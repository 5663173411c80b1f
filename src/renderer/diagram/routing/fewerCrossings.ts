import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { expandRect, type Point, type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { LEVEL, UPRIGHT, withMiddle } from './drawnLegs.ts'
import { CROSSING, laneGrid } from './laneGrid.ts'
import { cardOf, type Connector, type RoutingBoard } from './tiers.ts'
import { type Way, withoutIdlePoints } from './ways.ts'
import { BEND, waySearch } from './waySearch.ts'

/** Where one line is led anew others may find a better way too. */
const ROUNDS = 3
/** A line stays where it would gain no more than that. */
const LEAST_GAIN = 30
/** The search also pays for lanes aside, so it may come to so much more, as a share of the length. */
const SPARE = 0.5

const LEVEL_WITHIN = 1
const SAME_LANE = 3
/** Two lines in one lane are worse than any that cross. */
const OVER_EACH_OTHER = 10

/** A line from card to card; others that stay out of its reach do not meet it. */
interface Path {
  readonly points: Way
  readonly length: number
  readonly reach: Rect
}

/** Leads lines that cross others, or turn more than once, on another way where that is easier to follow. */
export function fewerCrossings(
  board: RoutingBoard,
  routes: ReadonlyMap<string, Way>,
): ReadonlyMap<string, Way> {
  const ways = new Map(routes)
  const lines = board.connectors.filter(({ id }) => routes.has(id))
  const paths = new Map(
    lines.map((line) => [line.id, pathOf(board, line, withMiddle(line, routes.get(line.id)!))]),
  )
  const drawn = board.drawn.map(pathAlong)
  const crossingsOf = (id: string, path: Path) => {
    let found = 0
    for (const [other, beside] of paths) if (other !== id) found += crossings(path, beside)
    for (const beside of drawn) found += crossings(path, beside)
    return found
  }
  const costOf = ({ points, length }: Path, crossed: number) =>
    length + (points.length - 2) * BEND + crossed * CROSSING

  const free = lines.filter(({ source, target }) => !source.side && !target.side)
  const isPlain = ({ points }: Path, crossed: number) => points.length <= 3 && crossed === 0
  if (free.every(({ id }) => isPlain(paths.get(id)!, crossingsOf(id, paths.get(id)!)))) return routes
  const grid = laneGrid(board)
  const cheapestWay = waySearch(board, grid)
  for (const { points } of [...paths.values(), ...drawn]) grid.count(points, 1)
  /** What each line costs on the best way that was found for it. */
  const settled = new Map<string, number>()
  for (let round = 0; round < ROUNDS; round++) {
    for (const line of free) {
      const { id } = line
      const path = paths.get(id)!
      const crossed = crossingsOf(id, path)
      if (isPlain(path, crossed)) continue
      const cost = costOf(path, crossed)
      if (settled.get(id) === cost) continue
      grid.count(path.points, -1)
      const way = cheapestWay(line, cost - LEAST_GAIN + SPARE * path.length)
      const next = way && pathOf(board, line, way)
      const nextCost = next ? costOf(next, crossingsOf(id, next)) : Infinity
      if (next && nextCost < cost - LEAST_GAIN) {
        ways.set(id, way)
        paths.set(id, next)
      }
      settled.set(id, Math.min(cost, nextCost))
      grid.count(paths.get(id)!.points, 1)
    }
  }
  return ways
}

/** Without the middle of straight lines: others that met them right there would not seem to cross. */
function pathOf(board: RoutingBoard, { source, target }: Connector, way: Way): Path {
  const drawn = drawnPolyline(way, cardOf(board, source), cardOf(board, target), {
    ...(source.side && { sourceSide: source.side }),
    ...(target.side && { targetSide: target.side }),
  })
  return pathAlong(withoutIdlePoints(drawn))
}

function pathAlong(points: Way): Path {
  let length = 0
  let [left, right, top, bottom] = [Infinity, -Infinity, Infinity, -Infinity]
  for (const [i, { x, y }] of points.entries()) {
    const before = points[i - 1]
    if (before) length += Math.abs(x - before.x) + Math.abs(y - before.y)
    left = Math.min(left, x)
    right = Math.max(right, x)
    top = Math.min(top, y)
    bottom = Math.max(bottom, y)
  }
  const around = { x: left, y: top, width: right - left, height: bottom - top }
  return { points, length, reach: expandRect(around, SAME_LANE / 2) }
}

function crossings({ points: one, reach }: Path, { points: other, reach: otherReach }: Path): number {
  if (!rectsIntersect(reach, otherReach)) return 0
  let found = 0
  for (let i = 1; i < one.length; i++) {
    for (let j = 1; j < other.length; j++) found += meeting(one[i - 1]!, one[i]!, other[j - 1]!, other[j]!)
  }
  return found
}

/** All legs are level or upright. */
function meeting(a: Point, b: Point, c: Point, d: Point): number {
  const isLevel = Math.abs(a.y - b.y) < LEVEL_WITHIN
  const { along, across } = isLevel ? LEVEL : UPRIGHT
  const [from, to] = [Math.min(a[along], b[along]), Math.max(a[along], b[along])]
  if (isLevel !== Math.abs(c.y - d.y) < LEVEL_WITHIN) {
    return (a[across] - c[across]) * (a[across] - d[across]) < 0 && c[along] > from && c[along] < to ? 1 : 0
  }
  const isBeside = Math.min(to, Math.max(c[along], d[along])) > Math.max(from, Math.min(c[along], d[along]))
  return isBeside && Math.abs(a[across] - c[across]) < SAME_LANE ? OVER_EACH_OTHER : 0
}
