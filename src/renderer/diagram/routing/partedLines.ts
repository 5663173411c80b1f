import { clamp, expandRect, type Rect } from '#renderer/geometry/rectangles.ts'

import { type Axis, drawnOn, fixedLegsOf, type Leg, legsOf, LEVEL, UPRIGHT, withMiddle } from './drawnLegs.ts'
import type { Connector, RoutingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

/** Nearer than this, two lines or their heads read as one. */
const TOO_NEAR = 12
const LEAST_DISTANCE = 4
/** How far lines that share a lane are set apart: the most that there is room for. */
const DISTANCES = [16, 14, TOO_NEAR, 9, 6, LEAST_DISTANCE]
/** Labels are wider than high, so lines that run upright had better lie further apart. */
const UPRIGHT_DISTANCES = [28, ...DISTANCES]
/** How near a lane comes to what lies beside it; where lines are too many for that they may cross into a group. */
const FROM_CARDS = 8
const CLOSE_TO_CARDS = 3
/** So much more than a head is kept free for it where there is room. */
const SPARE = 3
/** A line that makes room may come to run over another, which then moves too. */
const ROUNDS = 10
/** So each round takes in more of what runs beside a lane. */
const WIDER = 4

/**
 * Sets lines apart that run over each other. The library leaves all lines of a lane where they are as soon as one of
 * them has no room, and then nobody can tell where each of them goes.
 */
export function partedLines(board: RoutingBoard, routes: ReadonlyMap<string, Way>): ReadonlyMap<string, Way> {
  const cards = Array.from(board.nodes.values(), ({ rect }) => rect)
  const obstacles = [...cards, ...board.names]
  const lines = board.connectors.filter(({ id }) => routes.has(id))
  const begun = new Map(lines.map((line) => [line.id, withMiddle(line, routes.get(line.id)!)]))
  const legsOn = legsOnce(board)
  let parted: ReadonlyMap<string, Way> = new Map(
    lines.map((line) => [line.id, withRoomForHeads(board, line, begun.get(line.id)!, legsOn)]),
  )
  for (let round = 0; round < ROUNDS; round++) {
    const before = parted
    for (const axis of [LEVEL, UPRIGHT]) {
      const legs = [
        ...board.drawn.flatMap((way) => fixedLegsOf(way, axis)),
        ...lines.flatMap((line) => legsOn(line, parted.get(line.id)!, axis)),
      ]
      const places = lanesOf(legs, TOO_NEAR + round * WIDER).flatMap((lane) =>
        placesIn(inOrder(lane), axis, (leg, isCrowded) =>
          isCrowded
            ? withRoom({ ...leg, ...leg.crowded() }, obstacles, CLOSE_TO_CARDS, axis)
            : withRoom(leg, [...obstacles, ...board.groups], FROM_CARDS, axis),
        ),
      )
      parted = moved(parted, places, axis)
    }
    if (parted === before) break
  }
  const isUntouched = (id: string) => parted.get(id) === begun.get(id)
  return new Map([...parted].map(([id, way]) => [id, isUntouched(id) ? routes.get(id)! : way]))
}

type LegsOn = (line: Connector, way: Way, axis: Axis) => readonly Leg[]

/** Most lines stay where they are from one round to the next. */
function legsOnce(board: RoutingBoard): LegsOn {
  const known = { x: new Map<string, [Way, readonly Leg[]]>(), y: new Map<string, [Way, readonly Leg[]]>() }
  return (line, way, axis) => {
    const held = known[axis.along].get(line.id)
    if (held?.[0] === way) return held[1]
    const legs = legsOf(board, line, way, axis)
    known[axis.along].set(line.id, [way, legs])
    return legs
  }
}

/**
 * The library at times leads a line along the edge of the card at which it ends, and its head would lie in the bend. It
 * moves off as far as what stands beside it allows.
 */
function withRoomForHeads(board: RoutingBoard, line: Connector, way: Way, legsOn: LegsOn): Way {
  const ends = [line.source.nodeId, line.target.nodeId]
  for (const axis of [LEVEL, UPRIGHT]) {
    const cramped = legsOn(line, way, axis).filter(
      ({ at, least, most }) => Math.max(least - at, at - most) > SPARE,
    )
    if (cramped.length === 0) continue
    const obstacles = [
      ...[...board.nodes.values()].flatMap(({ id, rect }) =>
        ends.includes(id) ? rect : [rect, expandRect(rect, CLOSE_TO_CARDS)],
      ),
      ...board.names,
    ]
    const hitsOf = (next: Way) => pathHitsObstacles(drawnOn(board, line, next), obstacles)
    const before = hitsOf(way)
    const roomy = [(leg: Leg) => leg, ({ crowded }: Leg) => crowded()]
      .map((rangeOf) => {
        const places = cramped.map((leg) => {
          const { least, most } = rangeOf(leg)
          return [leg, least > most ? leg.at : clamp(leg.at, least, most)] as const
        })
        return moved(new Map([[line.id, way]]), places, axis).get(line.id)!
      })
      .find((next) => hitsOf(next) <= before)
    way = roomy ?? way
  }
  return way
}

function moved(
  routes: ReadonlyMap<string, Way>,
  places: readonly (readonly [Leg, number])[],
  { across }: Axis,
): ReadonlyMap<string, Way> {
  const moves = places.filter(([{ at, bends }, place]) => bends.length > 0 && Math.abs(place - at) > 0.01)
  if (moves.length === 0) return routes
  const next = new Map(routes)
  for (const [{ id, bends }, at] of moves) {
    next.set(
      id,
      next.get(id)!.map((point, i) => (bends.includes(i) ? { ...point, [across]: at } : point)),
    )
  }
  return next
}

function withRoom(
  leg: Leg,
  obstacles: readonly Rect[],
  distance: number,
  { along, across, length, depth }: Axis,
): Leg {
  const { at, from, to } = leg
  let { least, most } = leg
  for (const rect of obstacles) {
    if (rect[along] >= to + distance || rect[along] + rect[length] <= from - distance) continue
    const end = rect[across] + rect[depth]
    if (end <= at) least = Math.max(least, end + distance)
    if (rect[across] >= at) most = Math.min(most, rect[across] - distance)
  }
  return { ...leg, least: Math.min(least, at), most: Math.max(most, at) }
}

/** Legs of which some are too near to each other, with all that run as near beside them. */
function lanesOf(unordered: readonly Leg[], near: number): Leg[][] {
  const legs = unordered.toSorted((a, b) => a.at - b.at)
  const isTaken = new Set<number>()
  return legs.flatMap((_, first) => {
    if (isTaken.has(first)) return []
    isTaken.add(first)
    const lane = [first]
    let isTight = false
    const take = (one: number, other: number) => {
      if (!runBeside(legs[one]!, legs[other]!)) return
      isTight ||= Math.abs(legs[one]!.at - legs[other]!.at) < TOO_NEAR
      if (isTaken.has(other)) return
      isTaken.add(other)
      lane.push(other)
    }
    for (const one of lane) {
      const { at } = legs[one]!
      for (let other = one - 1; other >= 0 && at - legs[other]!.at < near; other--) take(one, other)
      for (let other = one + 1; other < legs.length && legs[other]!.at - at < near; other++) take(one, other)
    }
    return isTight ? [lane.map((leg) => legs[leg]!)] : []
  })
}

function runBeside(one: Leg, other: Leg): boolean {
  return one.id !== other.id && one.from < other.to && other.from < one.to
}

/** The legs of a lane side by side, around where they ran, as far apart as there is room. */
function placesIn(
  lane: readonly Leg[],
  axis: Axis,
  roomOf: (leg: Leg, isCrowded: boolean) => Leg,
): (readonly [Leg, number])[] {
  const before = lane.map((leg, i) => lane.flatMap((other, j) => (j < i && runBeside(leg, other) ? [j] : [])))
  const tracks: number[] = []
  for (const beside of before) tracks.push(Math.max(0, ...beside.map((j) => tracks[j]! + 1)))

  const packed = (legs: readonly Leg[], distance: number) => {
    const places: number[] = []
    const fits = legs.map(({ least, most }, i) => {
      const next = Math.max(least, ...before[i]!.map((j) => places[j]! + distance))
      places.push(Math.min(next, most))
      return next <= most
    })
    return { legs, distance, places, fits: !fits.includes(false) }
  }
  const distances = axis === UPRIGHT ? UPRIGHT_DISTANCES : DISTANCES
  const widest = (isCrowded: boolean) => {
    const legs = lane.map((leg) => roomOf(leg, isCrowded))
    const distance = distances.find((each) => packed(legs, each).fits)
    return packed(legs, distance ?? LEAST_DISTANCE)
  }
  const open = widest(false)
  const { legs, distance, places } = open.fits ? open : widest(true)

  const centre = legs.reduce((sum, { at }) => sum + at, 0) / legs.length
  const middle = Math.max(...tracks) / 2
  const limits = legs.map(({ most }) => most)
  return legs
    .map((leg, i) => ({ leg, i }))
    .toReversed()
    .map(({ leg, i }) => {
      const wanted = centre + (tracks[i]! - middle) * distance
      const place = Math.max(places[i]!, Math.min(wanted, limits[i]!))
      for (const j of before[i]!) limits[j] = Math.min(limits[j]!, place - distance)
      return [leg, place] as const
    })
}

/** As they ran, but for those without room on their side of a line that stays: they pass on the other. */
function inOrder(lane: readonly Leg[]): Leg[] {
  const staying = lane.filter(({ least, most }) => least === most)
  const orderAs = (leg: Leg): Leg => {
    for (const other of staying) {
      if (!runBeside(leg, other)) continue
      if (leg.at >= other.at && leg.most < other.at + LEAST_DISTANCE) return { ...leg, at: other.at - 2 }
      if (leg.at <= other.at && leg.least > other.at - LEAST_DISTANCE) return { ...leg, at: other.at + 2 }
    }
    return leg
  }
  return lane
    .map((leg) => ({ leg, as: orderAs(leg) }))
    .toSorted((one, other) => asTheyRan(one.as, other.as))
    .map(({ leg }) => leg)
}

/** Only what ran over each other is put in an order of its own. */
function asTheyRan(one: Leg, other: Leg): number {
  return Math.abs(one.at - other.at) > 0.1 ? one.at - other.at : leastCrossing(one, other)
}

/** Lines that turn off to one side at both ends run on that side, the shortest outermost. */
function leastCrossing(one: Leg, other: Leg): number {
  const side = ({ turns: [start, end] }: Leg) => start + end
  const length = ({ from, to }: Leg) => to - from
  if (side(one) !== side(other)) return side(one) - side(other)
  if (side(one) !== 0) return (length(other) - length(one)) * Math.sign(side(one))
  return one.turns[0] - other.turns[0] || (one.from - other.from) * (one.turns[0] || 1)
}
