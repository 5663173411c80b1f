import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'
import { AXIS_EPSILON } from '#renderer/geometry/segments.ts'

import type { Connector, LineEnd, RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

const LEAST_DISTANCE = 4
/** How far lines that share a lane are set apart: the most that there is room for. */
const DISTANCES = [16, 12, 9, 6, LEAST_DISTANCE]
const FROM_CARDS = 8
/** As far as a line may leave its lane. */
const REACH = 160
/** A line that makes room may come to run over another, which then moves too. */
const ROUNDS = 4

const LEVEL = { along: 'x', length: 'width', across: 'y', depth: 'height' } as const
const UPRIGHT = { along: 'y', length: 'height', across: 'x', depth: 'width' } as const
type Axis = typeof LEVEL | typeof UPRIGHT

/** A straight part of a line, which can move across itself. */
interface Leg {
  readonly id: string
  /** Which bends of its line move with it. */
  readonly bends: readonly number[]
  readonly at: number
  readonly from: number
  readonly to: number
  /** How far it can move before it meets a card or the border of a group. */
  readonly least: number
  readonly most: number
  /** To which side its line turns off at either end; 0 where it ends there. */
  readonly turns: readonly [number, number]
}

/**
 * Sets lines apart that run over each other. The library leaves all lines of a lane where they are as soon as one of
 * them has no room, and then nobody can tell where each of them goes.
 */
export function partedLines(board: RoutingBoard, routes: ReadonlyMap<string, Way>): ReadonlyMap<string, Way> {
  const obstacles = [...Array.from(board.nodes.values(), ({ rect }) => rect), ...board.groups]
  let parted = routes
  for (let round = 0; round < ROUNDS; round++) {
    const before = parted
    for (const axis of [LEVEL, UPRIGHT]) {
      const legs = board.connectors.flatMap((line) => legsOf(board, line, parted.get(line.id) ?? [], axis))
      const lanes = lanesOf(legs).map((lane) => lane.map((leg) => withRoom(leg, obstacles, axis)))
      if (lanes.length > 0) parted = moved(parted, lanes.flatMap(placesIn), axis)
    }
    if (parted === before) break
  }
  return parted
}

function moved(
  routes: ReadonlyMap<string, Way>,
  places: readonly (readonly [Leg, number])[],
  { across }: Axis,
) {
  const next = new Map(routes)
  for (const [{ id, bends }, at] of places) {
    next.set(
      id,
      next.get(id)!.map((point, i) => (bends.includes(i) ? { ...point, [across]: at } : point)),
    )
  }
  return next
}

/** Those along the axis; what touches a fixed side stays where it is. */
function legsOf(board: RoutingBoard, { id, source, target }: Connector, way: Way, axis: Axis): Leg[] {
  if (way.length < 2) return []
  const { along, across, length, depth } = axis
  const cardOf = ({ nodeId }: LineEnd) => board.nodes.get(nodeId)!.rect
  /** The point of a free end on its card's side, along which the leg can slide. */
  const endOn = (end: LineEnd, bend: Point): Point | undefined => {
    const card = cardOf(end)
    const isBeside = bend[across] > card[across] && bend[across] < card[across] + card[depth]
    if (end.side || !isBeside) return undefined
    return { ...bend, [along]: bend[along] < card[along] ? card[along] : card[along] + card[length] }
  }
  const [start, end] = [endOn(source, way[0]!), endOn(target, way.at(-1)!)]
  const points = [start ?? way[0]!, ...way, end ?? way.at(-1)!]

  return points.slice(1).flatMap((to, i) => {
    const from = points[i]!
    const isFixed = (i === 1 && source.side) || (i === way.length - 1 && target.side)
    const isAlong =
      Math.abs(from[across] - to[across]) <= AXIS_EPSILON && Math.abs(from[along] - to[along]) > AXIS_EPSILON
    if (isFixed || !isAlong) return []

    const at = to[across]
    const turn = (point: Point | undefined, card: Rect) => Math.sign((point ?? rectCenter(card))[across] - at)
    const turns = [
      i === 0 ? 0 : turn(way[i - 2], cardOf(source)),
      i === way.length ? 0 : turn(way[i + 1], cardOf(target)),
    ] as const
    const slides = [i === 0 && cardOf(source), i === way.length && cardOf(target)].filter(
      (card) => card !== false,
    )
    return [
      {
        id,
        bends: [i - 1, i].filter((bend) => bend in way),
        at,
        from: Math.min(from[along], to[along]),
        to: Math.max(from[along], to[along]),
        least: Math.max(at - REACH, ...slides.map((card) => card[across] + FROM_CARDS)),
        most: Math.min(at + REACH, ...slides.map((card) => card[across] + card[depth] - FROM_CARDS)),
        turns: from[along] < to[along] ? turns : ([turns[1], turns[0]] as const),
      },
    ]
  })
}

function withRoom(leg: Leg, obstacles: readonly Rect[], { along, across, length, depth }: Axis): Leg {
  const { at, from, to } = leg
  let { least, most } = leg
  for (const rect of obstacles) {
    if (rect[along] >= to + FROM_CARDS || rect[along] + rect[length] <= from - FROM_CARDS) continue
    const end = rect[across] + rect[depth]
    if (end <= at) least = Math.max(least, end + FROM_CARDS)
    if (rect[across] >= at) most = Math.min(most, rect[across] - FROM_CARDS)
  }
  return { ...leg, least: Math.min(least, at), most: Math.max(most, at) }
}

/** Legs that run over each other, with all that these run over. */
function lanesOf(legs: readonly Leg[]): Leg[][] {
  const left = new Set(legs)
  return legs.flatMap((leg) => {
    if (!left.delete(leg)) return []
    const lane = [leg]
    for (const one of lane) {
      for (const other of left) {
        if (Math.abs(one.at - other.at) >= LEAST_DISTANCE || !runBeside(one, other)) continue
        left.delete(other)
        lane.push(other)
      }
    }
    return lane.length > 1 ? [lane] : []
  })
}

function runBeside(one: Leg, other: Leg): boolean {
  return one.id !== other.id && one.from < other.to && other.from < one.to
}

/** The legs of a lane side by side, around where they ran. */
function placesIn(lane: readonly Leg[]): (readonly [Leg, number])[] {
  const legs = lane.toSorted(leastCrossing)
  const before = legs.map((leg, i) => legs.flatMap((other, j) => (j < i && runBeside(leg, other) ? [j] : [])))
  const tracks: number[] = []
  for (const beside of before) tracks.push(Math.max(0, ...beside.map((j) => tracks[j]! + 1)))

  const packed = (distance: number) => {
    const places: number[] = []
    const fits = legs.map(({ least, most }, i) => {
      const next = Math.max(least, ...before[i]!.map((j) => places[j]! + distance))
      places.push(Math.min(next, most))
      return next <= most
    })
    return { distance, places, fits: !fits.includes(false) }
  }
  const { distance, places } = DISTANCES.map(packed).find(({ fits }) => fits) ?? packed(LEAST_DISTANCE)

  const middle = Math.max(...tracks) / 2
  const limits = legs.map(({ most }) => most)
  return legs
    .map((leg, i) => ({ leg, i }))
    .toReversed()
    .map(({ leg, i }) => {
      const wanted = leg.at + (tracks[i]! - middle) * distance
      const place = Math.max(places[i]!, Math.min(wanted, limits[i]!))
      for (const j of before[i]!) limits[j] = Math.min(limits[j]!, place - distance)
      return [leg, place] as const
    })
}

/** Lines that turn off to one side at both ends run on that side, the shortest outermost. */
function leastCrossing(one: Leg, other: Leg): number {
  const side = ({ turns: [start, end] }: Leg) => start + end
  const length = ({ from, to }: Leg) => to - from
  if (side(one) !== side(other)) return side(one) - side(other)
  if (side(one) !== 0) return (length(other) - length(one)) * Math.sign(side(one))
  return one.turns[0] - other.turns[0] || (one.from - other.from) * (one.turns[0] || 1)
}
