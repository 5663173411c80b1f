import { expandRect, type Point } from '#renderer/geometry/rectangles.ts'

import { drawnOn, withMiddle } from './drawnLegs.ts'
import { type LaneGrid, laneGrid, type Run } from './laneGrid.ts'
import { cardOf, type Connector, type LineEnd, type RoutingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way, withoutIdlePoints } from './ways.ts'
import { BEND, CROSSING, waySearch } from './waySearch.ts'

/** Where one line is led anew others may find a better way too. */
const ROUNDS = 2
/** Any way is better than one through a card, or none at all. */
const NO_WAY = 100_000
/** Two lines that run over each other are set apart later, and may cross then. */
const OVER_EACH_OTHER = 0.1
/** A line ends a little within its cards, so that it crosses what runs along their edges. */
const INTO_CARD = 5

/** Where a line runs, its length from the middle of one card to that of the other, and the room that it takes. */
interface Path {
  readonly runs: readonly Run[]
  /** Whether it runs through a card at which it ends. */
  readonly isInCard?: boolean
  readonly length: number
  readonly left: number
  readonly right: number
  readonly top: number
  readonly bottom: number
}

/**
 * Leads lines on another way that run through a card, cross others or turn often, where that is easier to follow. Lines
 * of one gap then lie close beside each other, in the order in which they cross least.
 */
export function fewerCrossings(
  board: RoutingBoard,
  routes: ReadonlyMap<string, Way>,
  planned: readonly Connector[] = board.connectors,
): ReadonlyMap<string, Way> {
  const ways = new Map(routes)
  const grid = laneGrid(board)
  const cheapestWay = waySearch(board, grid)
  const lines = planned
    .map((line) => ({ line, path: pathOf(board, grid, line, ways.get(line.id) ?? []), settled: NaN }))
    .toSorted((a, b) => b.path.length - a.path.length)
  const all = [...lines, ...board.drawn.map((way) => ({ path: pathAlong(grid, way) }))]
  for (const { path } of all) grid.count(path.runs, 1)

  const costOf = ({ line, path }: (typeof lines)[number]) => {
    if (!ways.has(line.id) || path.isInCard || grid.isBlocked(line, path.runs)) return NO_WAY
    let crossed = 0
    for (const other of all) if (other.path !== path) crossed += crossings(path, other.path)
    return path.length + (path.runs.length - 1) * BEND + crossed * CROSSING
  }
  for (let round = 0; round < ROUNDS; round++) {
    for (const one of lines) {
      const { line, path } = one
      const cost = costOf(one)
      // To meet a fixed side in its middle takes bends, and a line that nothing disturbs keeps them.
      const bends = line.source.side || line.target.side ? path.runs.length - 1 : 1
      if (cost <= path.length + bends * BEND || cost === one.settled) continue
      grid.count(path.runs, -1)
      const way = cheapestWay(line, cost)
      if (way) {
        ways.set(line.id, way)
        one.path = pathOf(board, grid, line, way)
      }
      grid.count(one.path.runs, 1)
      one.settled = way ? costOf(one) : cost
    }
  }
  return ways
}

function pathOf(board: RoutingBoard, grid: LaneGrid, line: Connector, way: Way): Path {
  const { source, target } = line
  // Others that met a straight line right in its middle would not seem to cross it.
  const points = withoutIdlePoints(drawnOn(board, line, withMiddle(line, way)))
  const toMiddle = (end: LineEnd, at: Point, next: Point) =>
    isLevel(at, next) ? Math.abs(end.at.x - at.x) : Math.abs(end.at.y - at.y)
  const within =
    points.length < 2
      ? 0
      : toMiddle(source, points[0]!, points[1]!) + toMiddle(target, points.at(-1)!, points.at(-2)!)
  // A free end is found anew on drawing, where the line comes to its card.
  const cards = [source, target].flatMap((end) => (end.side ? expandRect(cardOf(board, end), -1) : []))
  return { ...pathAlong(grid, points, within), isInCard: pathHitsObstacles(points, cards) > 0 }
}

function pathAlong(grid: LaneGrid, points: Way, within = 0): Path {
  const whole =
    points.length < 2
      ? []
      : points.map((at, i) =>
          i === 0 ? beyond(at, points[1]!) : i === points.length - 1 ? beyond(at, points[i - 1]!) : at,
        )
  const runs = grid.runsOf(whole)
  const [xs, ys] = [whole.map(({ x }) => x), whole.map(({ y }) => y)]
  return {
    runs,
    length: runs.reduce((sum, { from, to }) => sum + to - from, within - 2 * INTO_CARD),
    left: Math.min(...xs),
    right: Math.max(...xs),
    top: Math.min(...ys),
    bottom: Math.max(...ys),
  }
}

/** A line also crosses what runs along the edge of its card. */
function beyond(end: Point, next: Point): Point {
  return isLevel(end, next)
    ? { x: end.x + Math.sign(end.x - next.x) * INTO_CARD, y: end.y }
    : { x: end.x, y: end.y + Math.sign(end.y - next.y) * INTO_CARD }
}

function isLevel(from: Point, to: Point): boolean {
  return Math.abs(from.x - to.x) > Math.abs(from.y - to.y)
}

function crossings(one: Path, other: Path): number {
  if (one.left > other.right || other.left > one.right) return 0
  if (one.top > other.bottom || other.top > one.bottom) return 0
  let found = 0
  for (const run of one.runs) {
    for (const beside of other.runs) {
      if (run.along !== beside.along) {
        const isCrossed =
          run.at > beside.from && run.at < beside.to && beside.at > run.from && beside.at < run.to
        if (isCrossed) found += 1
      } else if (run.at === beside.at && run.from < beside.to && beside.from < run.to) {
        found += OVER_EACH_OTHER
      }
    }
  }
  return found
}
