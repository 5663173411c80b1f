import type { Rect } from '#renderer/geometry/rectangles.ts'
import { NORMALS } from '#renderer/geometry/sides.ts'

import { bendsThrough, type Corner, whereLinesEnd } from './bendsThrough.ts'
import { cheapestFirst } from './cheapestFirst.ts'
import { FRAME, FREE, type LaneGrid } from './laneGrid.ts'
import { cardOf, type Connector, frameAround, type RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

/** So much longer may a line become to turn once less, and to cross one line less. */
export const BEND = 250
export const CROSSING = 750

/** So many times its length a line costs where others take all the room. */
const CROWDED = 5

/**
 * Answers the bends of the cheapest way that is free for a line, if it costs less than the given most. A way is looked
 * for from crossing to crossing of the lanes (A*). It matters on which axis it comes to one, since turning costs: so each
 * crossing is two places, an even one that is reached on the level and an odd one that is reached upright.
 */
export function waySearch(
  board: RoutingBoard,
  grid: LaneGrid,
): (line: Connector, most: number) => Way | undefined {
  const { x, y, cardNumber, isFull } = grid
  const [width, height] = [x.middle.length, y.middle.length]
  const costs = new Float64Array(2 * width * height).fill(Infinity)
  /** The place before each on the cheapest way there; -1 at the begin. */
  const origins = new Int32Array(costs.length)
  const waiting = cheapestFirst()

  const isOnLevel = (place: number) => (place & 1) === 0
  const columnOf = (place: number) => (place >> 1) % width
  const rowOf = (place: number) => ((place >> 1) / width) | 0

  /** How far each lane is from where the line may end on either card. */
  const toLanes = () => ({ x: new Float64Array(width), y: new Float64Array(height) })
  const [fromBegin, fromGoal] = [toLanes(), toLanes()]
  const measure = (distances: ReturnType<typeof toLanes>, card: Rect) => {
    const side = whereLinesEnd(card)
    x.middle.forEach((at, lane) => (distances.x[lane] = distance(at, side.x, side.width)))
    y.middle.forEach((at, lane) => (distances.y[lane] = distance(at, side.y, side.height)))
  }

  /** Where the cheapest way to a place begins and turns, and the place itself. */
  const cornersTo = (end: number): readonly Corner[] => {
    const corners = [end]
    let begin = end
    for (let origin = origins[end]!; origin >= 0; origin = origins[origin]!) {
      if (isOnLevel(origin) !== isOnLevel(begin)) corners.unshift(origin)
      begin = origin
    }
    return [begin, ...corners].map((place) => ({
      column: columnOf(place),
      row: rowOf(place),
      isLevel: isOnLevel(place),
    }))
  }

  return (line, most) => {
    const { source, target } = line
    const isFramed = frameAround(board, line) !== undefined
    const [from, to] = [cardNumber(source.nodeId), cardNumber(target.nodeId)]
    measure(fromBegin, cardOf(board, source))
    measure(fromGoal, cardOf(board, target))
    waiting.begin(most, (place) => (costs[place] = Infinity))

    /** What a way from there to the goal costs at least. */
    const leastFrom = (place: number) => {
      const level = fromGoal.x[columnOf(place)]!
      const upright = fromGoal.y[rowOf(place)]!
      return level + upright + ((isOnLevel(place) ? upright : level) > 0 ? BEND : 0)
    }
    const reach = (place: number, cost: number, origin: number) => {
      if (cost >= costs[place]!) return
      const expected = cost + leastFrom(place)
      if (expected >= most) return
      costs[place] = cost
      origins[place] = origin
      waiting.add(place, expected)
    }
    /** A line runs straight into its cards, not along their edges, and by the side that is fixed for it. */
    const mayPass = (card: number, isLevel: boolean, lane: number, ahead: 1 | -1) => {
      if (card === FREE || (card === FRAME && !isFramed)) return true
      if (card !== from && card !== to) return false
      const isOut = card === from
      const { side } = isOut ? source : target
      const away = isOut ? fromBegin : fromGoal
      if (side && NORMALS[side][isLevel ? 'x' : 'y'] !== (isOut ? ahead : -ahead)) return false
      return (isLevel ? away.y : away.x)[lane] === 0
    }
    const goOn = (place: number, isLevel: boolean, ahead: 1 | -1) => {
      const lanes = isLevel ? x : y
      const across = isLevel ? y : x
      const lane = isLevel ? rowOf(place) : columnOf(place)
      const now = isLevel ? columnOf(place) : rowOf(place)
      const next = now + ahead
      if (next < 0 || next >= lanes.middle.length) return
      const step = (place >> 1) - (ahead < 0 ? lanes.stride : 0)
      if (!mayPass(lanes.between[step]!, isLevel, lane, ahead)) return
      const turn = isOnLevel(place) === isLevel ? 0 : BEND + across.price[lane]!
      const length = Math.abs(lanes.middle[next]! - lanes.middle[now]!)
      const cost = costs[place]! + length + lanes.crossed[step]! * CROSSING + turn
      const there = 2 * ((place >> 1) + ahead * lanes.stride) + (isLevel ? 0 : 1)
      if (cost >= costs[there]!) return
      const more = isFull(across, lane, lanes, Math.max(now, next)) ? length * (CROWDED - 1) : 0
      reach(there, cost + more, place)
    }

    /** Going straight on, a line never turns back, so it only leads away from where it came. */
    const goOnAlong = (place: number, isLevel: boolean) => {
      const origin = origins[place]!
      const isTurn = isOnLevel(place) !== isLevel
      if (isTurn || origin < place) goOn(place, isLevel, 1)
      if (isTurn || origin < 0 || origin > place) goOn(place, isLevel, -1)
    }

    for (let row = 0; row < height; row++) {
      if (fromBegin.y[row]! > 0) continue
      for (let column = 0; column < width; column++) {
        if (fromBegin.x[column]! > 0) continue
        const place = 2 * (row * width + column)
        reach(place, y.price[row]!, -1)
        reach(place + 1, x.price[column]!, -1)
      }
    }
    const costNow = (place: number) => costs[place]! + leastFrom(place)
    for (let place = waiting.next(costNow); place >= 0; place = waiting.next(costNow)) {
      if (leastFrom(place) === 0) return bendsThrough(board, grid, line, cornersTo(place))
      goOnAlong(place, true)
      goOnAlong(place, false)
    }
    return undefined
  }
}

function distance(at: number, from: number, length: number): number {
  return at < from ? from - at : Math.max(0, at - from - length)
}
