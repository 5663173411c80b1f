import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { routeEndAnchor } from '#renderer/geometry/lineEnds.ts'
import { expandRect, type Point } from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide } from '#renderer/geometry/sides.ts'

import { type Axis, LEVEL, UPRIGHT } from './drawnLegs.ts'
import { cardOf, type Connector, type LineEnd, type RoutingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

/** How near to the corner of its card a line may end. */
const FROM_CORNER = 8
const FROM_CARDS = 3
const HEAD = 8
const SAME_LANE = 1
/** Two lines in one lane are worse than any that cross. */
const OVER_EACH_OTHER = 10

/** Where a line ends on the side of a card: its last leg runs along the axis. */
interface End {
  readonly line: Connector
  readonly end: LineEnd
  readonly axis: Axis
}

/** Lines that end on one side of a card exchange their places there where they then cross less. */
export function untangledEnds(
  board: RoutingBoard,
  routes: ReadonlyMap<string, Way>,
): ReadonlyMap<string, Way> {
  const ways = new Map(routes)
  const lines = board.connectors.filter(({ id }) => (routes.get(id) ?? []).length > 0)
  const paths = new Map(lines.map((line) => [line.id, pathOf(board, line, routes.get(line.id)!)]))
  const crossingsWith = (one: readonly Point[], other: readonly Point[], ids: readonly string[]) => {
    let found = crossings(one, other)
    for (const [id, path] of paths) {
      if (!ids.includes(id)) found += crossings(one, path) + crossings(other, path)
    }
    for (const path of board.drawn) found += crossings(one, path) + crossings(other, path)
    return found
  }

  /** Asked anew each time: a straight line that slid at one end has moved at the other. */
  const placeOf = ({ line, end, axis }: End) => {
    const path = paths.get(line.id)!
    return (end === line.source ? path[0]! : path.at(-1)!)[axis.across]
  }

  for (const ends of endsBySide(board, lines, routes)) {
    ends.forEach((one, i) => {
      for (const other of ends.slice(i + 1)) {
        const ids = [one.line.id, other.line.id] as const
        const before = [paths.get(ids[0])!, paths.get(ids[1])!] as const
        if (ids[0] === ids[1] || crossings(...before) === 0) continue
        const [at, otherAt] = [placeOf(one), placeOf(other)]
        const first = endingAt(board, one, ways.get(ids[0])!, { at, to: otherAt })
        const second = endingAt(board, other, ways.get(ids[1])!, { at: otherAt, to: at })
        if (!first || !second) continue
        const after = [pathOf(board, one.line, first), pathOf(board, other.line, second)] as const
        if (crossingsWith(...after, ids) >= crossingsWith(...before, ids)) continue
        if (faults(board, one.line, after[0]) > faults(board, one.line, before[0])) continue
        if (faults(board, other.line, after[1]) > faults(board, other.line, before[1])) continue
        ways.set(ids[0], first).set(ids[1], second)
        paths.set(ids[0], after[0]).set(ids[1], after[1])
      }
    })
  }
  return ways
}

function pathOf(board: RoutingBoard, { source, target }: Connector, way: Way): readonly Point[] {
  return drawnPolyline(way, cardOf(board, source), cardOf(board, target), {
    ...(source.side && { sourceSide: source.side }),
    ...(target.side && { targetSide: target.side }),
  })
}

/** Without those on a side that is fixed, where all keep their places. */
function endsBySide(
  board: RoutingBoard,
  lines: readonly Connector[],
  routes: ReadonlyMap<string, Way>,
): End[][] {
  const found = new Map<string, End[]>()
  for (const line of lines) {
    const way = routes.get(line.id)!
    for (const end of [line.source, line.target]) {
      if (end.side) continue
      const anchor = routeEndAnchor(cardOf(board, end), end === line.source ? way[0]! : way.at(-1)!)
      const axis = isHorizontalSide(anchor.position) ? UPRIGHT : LEVEL
      const key = `${anchor.position} ${end.nodeId}`
      found.set(key, [...(found.get(key) ?? []), { line, end, axis }])
    }
  }
  return [...found.values()]
}

/** The way with its last leg at another place; a straight one slides at both of its ends, as far as both cards allow. */
function endingAt(
  board: RoutingBoard,
  { line, end, axis }: End,
  way: Way,
  { at, to }: { readonly at: number; readonly to: number },
): Way | undefined {
  const { across, depth } = axis
  const isSource = end === line.source
  const fromEnd = isSource ? way : way.toReversed()
  const turn = fromEnd.findIndex((bend) => Math.abs(bend[across] - at) > SAME_LANE)
  if (turn < 0) {
    const far = isSource ? line.target : line.source
    const card = cardOf(board, far)
    const isStraight = Math.abs(routeEndAnchor(card, fromEnd.at(-1)!)[across] - at) <= SAME_LANE
    const meetsCard = to >= card[across] + FROM_CORNER && to <= card[across] + card[depth] - FROM_CORNER
    if (far.side || isStraight !== meetsCard) return undefined
  }
  return way.map((bend, i) => {
    const fromHere = isSource ? i : way.length - 1 - i
    return turn < 0 || fromHere < turn ? { ...bend, [across]: to } : bend
  })
}

/** How often a line runs through cards, or along the edges of others, or turns right at its end. */
function faults(board: RoutingBoard, { source, target }: Connector, path: readonly Point[]): number {
  const cards = Array.from(board.nodes.values(), ({ id, rect }) =>
    id === source.nodeId || id === target.nodeId ? rect : expandRect(rect, FROM_CARDS),
  )
  const ends = path.length > 2 ? [path.slice(0, 2), path.slice(-2)] : []
  const cramped = ends.filter(([from, to]) => Math.hypot(to!.x - from!.x, to!.y - from!.y) < HEAD)
  return pathHitsObstacles(path, cards) + cramped.length
}

function crossings(one: readonly Point[], other: readonly Point[]): number {
  let found = 0
  for (let i = 1; i < one.length; i++) {
    for (let j = 1; j < other.length; j++) found += meeting(one[i - 1]!, one[i]!, other[j - 1]!, other[j]!)
  }
  return found
}

/** All legs are level or upright. */
function meeting(a: Point, b: Point, c: Point, d: Point): number {
  const isLevel = Math.abs(a.y - b.y) < SAME_LANE
  const { along, across } = isLevel ? LEVEL : UPRIGHT
  const [from, to] = [Math.min(a[along], b[along]), Math.max(a[along], b[along])]
  if (isLevel !== Math.abs(c.y - d.y) < SAME_LANE) {
    return (a[across] - c[across]) * (a[across] - d[across]) < 0 && c[along] > from && c[along] < to ? 1 : 0
  }
  const isBeside = Math.min(to, Math.max(c[along], d[along])) > Math.max(from, Math.min(c[along], d[along]))
  return isBeside && Math.abs(a[across] - c[across]) < FROM_CORNER ? OVER_EACH_OTHER : 0
}
