import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'

import { LEVEL, UPRIGHT, withMiddle } from './drawnLegs.ts'
import { laneGrid } from './laneGrid.ts'
import { cardOf, type Connector, type RoutingBoard } from './tiers.ts'
import { type Way, withoutIdlePoints } from './ways.ts'
import { BEND, CROSSING, waySearch } from './waySearch.ts'

/** Where one line is led anew others may find a better way too. */
const ROUNDS = 3
/** A line stays where it would gain no more than that. */
const LEAST_GAIN = 30
/** The search also pays for lanes aside, so it may come to so much more, as a share of the length. */
const SPARE = 0.15

const LEVEL_WITHIN = 1
const SAME_LANE = 3
/** Two lines in one lane are worse than any that cross. */
const OVER_EACH_OTHER = 10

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
  const crossingsOf = (id: string, path: Way) => {
    let found = 0
    for (const [other, beside] of paths) if (other !== id) found += crossings(path, beside)
    for (const beside of board.drawn) found += crossings(path, beside)
    return found
  }
  const costOf = (id: string, path: Way) =>
    lengthOf(path) + (path.length - 2) * BEND + crossingsOf(id, path) * CROSSING

  const free = lines.filter(({ source, target }) => !source.side && !target.side)
  const isPlain = ({ id }: Connector) => paths.get(id)!.length <= 3 && crossingsOf(id, paths.get(id)!) === 0
  if (free.every(isPlain)) return routes
  const grid = laneGrid(board)
  const cheapestWay = waySearch(board, grid)
  for (const path of [...paths.values(), ...board.drawn]) grid.count(path, 1)
  /** What each line cost when there was no better way for it. */
  const settled = new Map<string, number>()
  for (let round = 0; round < ROUNDS; round++) {
    for (const line of free) {
      const { id } = line
      const path = paths.get(id)!
      if (isPlain(line)) continue
      const cost = costOf(id, path)
      if (settled.get(id) === cost) continue
      grid.count(path, -1)
      const way = cheapestWay(line, cost + SPARE * lengthOf(path))
      const next = way && pathOf(board, line, way)
      if (next && costOf(id, next) < cost - LEAST_GAIN) {
        ways.set(id, way)
        paths.set(id, next)
      } else {
        settled.set(id, cost)
      }
      grid.count(paths.get(id)!, 1)
    }
  }
  return ways
}

/** Without the middle of straight lines: others that met them right there would not seem to cross. */
function pathOf(board: RoutingBoard, { source, target }: Connector, way: Way): Way {
  const drawn = drawnPolyline(way, cardOf(board, source), cardOf(board, target), {
    ...(source.side && { sourceSide: source.side }),
    ...(target.side && { targetSide: target.side }),
  })
  return withoutIdlePoints(drawn)
}

function lengthOf(path: Way): number {
  return path
    .slice(1)
    .reduce((sum, to, i) => sum + Math.abs(to.x - path[i]!.x) + Math.abs(to.y - path[i]!.y), 0)
}

function crossings(one: Way, other: Way): number {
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
