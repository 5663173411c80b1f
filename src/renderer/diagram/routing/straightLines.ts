import { routeEndAnchor } from '#renderer/geometry/lineEnds.ts'
import { clamp, expandRect, type Point, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { type Axis, LEVEL, UPRIGHT } from './drawnLegs.ts'
import { cardOf, type Connector, type RoutingBoard } from './tiers.ts'
import { rounded, type Way } from './ways.ts'

/** How near a straight line comes to the corners of its cards, to other cards, and to the ends of other lines. */
const FROM_CORNER = 16
const FROM_OTHERS = 8
const FROM_ENDS = 16

/** The gap between two cards that a straight line can cross, and where across it the line meets both. */
interface Gap {
  readonly axis: Axis
  readonly least: number
  readonly most: number
  readonly begin: number
  readonly end: number
}

function gapOf(board: RoutingBoard, { source, target }: Connector): Gap | undefined {
  if (source.side || target.side) return undefined
  const [one, other] = [cardOf(board, source), cardOf(board, target)]
  return [LEVEL, UPRIGHT]
    .map((axis) => {
      const { along, length, across, depth } = axis
      return {
        axis,
        least: Math.max(one[across], other[across]) + FROM_CORNER,
        most: Math.min(one[across] + one[depth], other[across] + other[depth]) - FROM_CORNER,
        begin: Math.min(one[along] + one[length], other[along] + other[length]),
        end: Math.max(one[along], other[along]),
      }
    })
    .find(({ least, most, begin, end }) => least <= most && begin < end)
}

/** The bend by which the line runs straight from card to card, if anywhere nothing is in its way. */
export function straightWay(board: RoutingBoard, line: Connector): Way | undefined {
  const gap = gapOf(board, line)
  if (!gap) return undefined
  const { across, depth } = gap.axis
  const { source, target } = line
  if (source.at[across] === target.at[across] && clearAcross(board, line, gap, source.at[across])) return []
  const smaller = cardOf(board, source)[depth] <= cardOf(board, target)[depth] ? source : target
  for (const at of [clamp(smaller.at[across], gap.least, gap.most), gap.most, gap.least]) {
    const way = clearAcross(board, line, gap, at)
    if (way) return way
  }
  return undefined
}

function clearAcross(
  board: RoutingBoard,
  { source, target }: Connector,
  { axis, begin, end }: Gap,
  place: number,
): Way | undefined {
  const [at, middle] = [rounded(place), rounded((begin + end) / 2)]
  const isLevel = axis === LEVEL
  const leg = isLevel
    ? { x: begin, y: at, width: end - begin, height: 0 }
    : { x: at, y: begin, width: 0, height: end - begin }
  const beside = expandRect(leg, FROM_OTHERS)
  for (const { id, rect } of board.nodes.values()) {
    if (rectsIntersect(beside, rect) && id !== source.nodeId && id !== target.nodeId) return undefined
  }
  if (board.names.some((name) => rectsIntersect(leg, name))) return undefined
  return [isLevel ? { x: middle, y: at } : { x: at, y: middle }]
}

/** Lines that run straight between the same two cards share the gap, so that each has room for its label. */
export function abreast(board: RoutingBoard, ways: ReadonlyMap<string, Way>): ReadonlyMap<string, Way> {
  const led = board.connectors.filter(({ id }) => ways.has(id))
  const ends = [
    ...led.flatMap((line) => endsOf(board, line, ways.get(line.id)!).map((at) => ({ id: line.id, at }))),
    ...board.drawn.flatMap((way) => [way[0]!, way.at(-1)!].map((at) => ({ id: undefined, at }))),
  ]
  const next = new Map(ways)
  for (const { gap, lines } of straightTogether(board, led, ways)) {
    const { along, across } = gap.axis
    const inOrder = lines.toSorted((a, b) => a.at - b.at)
    const [first, last] = [inOrder[0]!.at, inOrder.at(-1)!.at]
    const beside = ends
      .filter(
        ({ id, at }) =>
          at[along] >= gap.begin && at[along] <= gap.end && !lines.some((one) => one.line.id === id),
      )
      .map(({ at }) => at[across])
    const least = Math.max(gap.least, ...beside.filter((at) => at <= first).map((at) => at + FROM_ENDS))
    const most = Math.min(gap.most, ...beside.filter((at) => at > first).map((at) => at - FROM_ENDS))
    const share = (most - least) / lines.length
    if (share * (lines.length - 1) <= last - first) continue
    const apart = inOrder.map(({ line }, i) => clearAcross(board, line, gap, least + (i + 0.5) * share))
    if (!apart.includes(undefined)) inOrder.forEach(({ line }, i) => next.set(line.id, apart[i]!))
  }
  return next
}

function straightTogether(board: RoutingBoard, led: readonly Connector[], ways: ReadonlyMap<string, Way>) {
  const together = new Map<string, { gap: Gap; lines: { line: Connector; at: number }[] }>()
  for (const line of led) {
    const { source, target } = line
    const [bend = source.at, ...more] = ways.get(line.id)!
    const gap = gapOf(board, line)
    if (!gap || more.length > 0) continue
    const at = bend[gap.axis.across]
    if (at < gap.least || at > gap.most) continue
    const key = JSON.stringify([source.nodeId, target.nodeId].toSorted())
    const lines = together.get(key)?.lines ?? []
    together.set(key, { gap, lines: [...lines, { line, at }] })
  }
  return [...together.values()].filter(({ lines }) => lines.length > 1)
}

function endsOf(board: RoutingBoard, { source, target }: Connector, way: Way): Point[] {
  return [
    routeEndAnchor(cardOf(board, source), way[0] ?? target.at, source.side),
    routeEndAnchor(cardOf(board, target), way.at(-1) ?? source.at, target.side),
  ]
}
