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
const LEAST_GAIN = 10
/** A way in the middle of its lanes is a little longer than the grid may know. */
const SPARE = 0.15

const LEVEL_WITHIN = 1
const SAME_LANE = 3
/** Two lines in one lane are worse than any that cross. */
const OVER_EACH_OTHER = 10

/** Leads each line that crosses others on another way, where that is better. */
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
  const costOf = (path: Way, crossed: number) =>
    lengthOf(path) + (path.length - 2) * BEND + crossed * CROSSING

  const free = lines.filter(({ source, target }) => !source.side && !target.side)
  if (free.every(({ id }) => crossingsOf(id, paths.get(id)!) === 0)) return routes
  const grid = laneGrid(board)
  const cheapestWay = waySearch(board, grid)
  for (const path of [...paths.values(), ...board.drawn]) grid.count(path, 1)
  for (let round = 0; round < ROUNDS; round++) {
    for (const line of free) {
      const { id } = line
      const path = paths.get(id)!
      const crossed = crossingsOf(id, path)
      if (crossed === 0) continue
      const cost = costOf(path, crossed)
      grid.count(path, -1)
      const way = cheapestWay(line, cost + SPARE * lengthOf(path))
      const next = way && pathOf(board, line, way)
      if (next && costOf(next, crossingsOf(id, next)) < cost - LEAST_GAIN) {
        ways.set(id, way)
        paths.set(id, next)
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
