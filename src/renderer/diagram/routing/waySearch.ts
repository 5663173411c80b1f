import {
  clamp,
  expandRect,
  type Point,
  type Rect,
  rectCenter,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide, NORMALS, sideAnchors } from '#renderer/geometry/sides.ts'

import { FRAME, FREE, type LaneGrid } from './laneGrid.ts'
import { cardOf, type Connector, frameAround, type LineEnd, type RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

/** So much longer may a line become to turn once less, and to cross one line less. */
export const BEND = 250
export const CROSSING = 750

/** So many times its length a line costs where others take all the room. */
const CROWDED = 5

/** Where a line may end on the side of a card. */
const FROM_CORNER = 11
/** Ways whose costs differ by less are looked at in any order. */
const ALIKE = 8

interface Distances {
  readonly x: Float64Array
  readonly y: Float64Array
}

/** Answers the bends of the cheapest way that is free for a line, if it costs less than the given most. */
export function waySearch(
  board: RoutingBoard,
  { x, y, cardNumber, isFull, placeIn }: LaneGrid,
): (line: Connector, most: number) => Way | undefined {
  const width = x.middle.length
  // Of each place and axis on which it is reached.
  const costs = new Float64Array(2 * width * y.middle.length).fill(Infinity)
  const origins = new Int32Array(costs.length)
  // What waits to be gone on from, and for each the one that waited before it at about the same cost; 0 is none.
  const waiting: number[] = [0]
  const before: number[] = [0]
  let count = 0

  // How far each lane is from where the line may end on either card.
  const [fromBegin, fromGoal] = [0, 1].map(() => ({
    x: new Float64Array(width),
    y: new Float64Array(y.middle.length),
  })) as [Distances, Distances]
  const measure = (distances: Distances, card: Rect) => {
    const side = expandRect(card, -FROM_CORNER)
    for (let i = 0; i < width; i++) distances.x[i] = distance(x.middle[i]!, side.x, side.width)
    for (let i = 0; i < y.middle.length; i++) distances.y[i] = distance(y.middle[i]!, side.y, side.height)
  }

  const crossingAt = (state: number) => {
    const row = Math.floor((state >> 1) / width)
    return [(state >> 1) - row * width, row] as const
  }
  const bendsTo = (end: number, { source, target }: Connector): Way => {
    const corners = [end]
    let state = end
    for (let origin = origins[state]!; origin >= 0; origin = origins[state]!) {
      if (((state ^ origin) & 1) === 1) corners.unshift(origin)
      state = origin
    }
    corners.unshift(state)
    const legs = corners.slice(1).map((corner, i) => {
      const [[fromColumn, fromRow], [column, row]] = [crossingAt(corners[i]!), crossingAt(corner)]
      const isLevel = (corner & 1) === 0
      let at = isLevel ? placeIn(y, row, fromColumn, column) : placeIn(x, column, fromRow, row)
      const ends = [...(i === 0 ? [source] : []), ...(i === corners.length - 2 ? [target] : [])]
      for (const end of ends) {
        const side = expandRect(cardOf(board, end), -FROM_CORNER)
        at = isLevel ? clamp(at, side.y, side.y + side.height) : clamp(at, side.x, side.x + side.width)
      }
      return isLevel ? { y: at } : { x: at }
    })
    // A straight way has a point in its middle, which holds it in its lane.
    const middle = rectCenter(unionRects([cardOf(board, source), cardOf(board, target)])!)
    const bends =
      legs.length === 1
        ? [{ ...middle, ...legs[0] }]
        : legs.slice(1).map((leg, i) => ({ ...middle, ...legs[i], ...leg }))
    return [...onSide(board, source, bends[0]!), ...bends, ...onSide(board, target, bends.at(-1)!)]
  }

  return (line, most) => {
    const { source, target } = line
    const isFramed = frameAround(board, line) !== undefined
    const [from, to] = [cardNumber(source.nodeId), cardNumber(target.nodeId)]
    for (; count > 0; count--) costs[waiting[count]!] = Infinity
    const last = new Int32Array(Math.ceil(most / ALIKE))

    measure(fromBegin, cardOf(board, source))
    measure(fromGoal, cardOf(board, target))

    /** What a way from there to the goal costs at least. */
    const leastFrom = (axis: number, column: number, row: number) => {
      const level = fromGoal.x[column]!
      const upright = fromGoal.y[row]!
      return level + upright + ((axis === 0 ? upright : level) > 0 ? BEND : 0)
    }
    const reach = (state: number, column: number, row: number, cost: number, origin: number) => {
      if (cost >= costs[state]!) return
      const expected = cost + leastFrom(state & 1, column, row)
      if (expected >= most) return
      costs[state] = cost
      origins[state] = origin
      const about = (expected / ALIKE) | 0
      count++
      waiting[count] = state
      before[count] = last[about]!
      last[about] = count
    }
    /** A line runs straight into its cards, not along their edges, and by the side that is fixed for it. */
    const mayPass = (card: number, axis: number, ahead: number, column: number, row: number) => {
      if (card === FREE || (card === FRAME && !isFramed)) return true
      if (card !== from && card !== to) return false
      const isOut = card === from
      const { side } = isOut ? source : target
      const away = isOut ? fromBegin : fromGoal
      if (side && NORMALS[side][axis === 0 ? 'x' : 'y'] !== (isOut ? ahead : -ahead)) return false
      return (axis === 0 ? away.y[row] : away.x[column]) === 0
    }
    const goOn = (state: number, axis: number, ahead: number, column: number, row: number) => {
      const isLevel = axis === 0
      const lanes = isLevel ? x : y
      const across = isLevel ? y : x
      const lane = isLevel ? row : column
      const now = isLevel ? column : row
      const next = now + ahead
      if (next < 0 || next >= lanes.middle.length) return
      const step = (state >> 1) - (ahead < 0 ? lanes.stride : 0)
      if (!mayPass(lanes.between[step]!, axis, ahead, column, row)) return
      const turn = (state & 1) === axis ? 0 : BEND + across.price[lane]!
      const length = Math.abs(lanes.middle[next]! - lanes.middle[now]!)
      const cost = costs[state]! + length + lanes.crossed[step]! * CROSSING + turn
      const there = 2 * ((state >> 1) + ahead * lanes.stride) + axis
      if (cost >= costs[there]!) return
      const more = isFull(across, lane, lanes, Math.max(now, next)) ? length * (CROWDED - 1) : 0
      reach(there, isLevel ? next : column, isLevel ? row : next, cost + more, state)
    }

    for (let row = 0; row < y.middle.length; row++) {
      if (fromBegin.y[row]! > 0) continue
      for (let column = 0; column < width; column++) {
        if (fromBegin.x[column]! > 0) continue
        const state = 2 * (row * width + column)
        reach(state, column, row, y.price[row]!, -1)
        reach(state + 1, column, row, x.price[column]!, -1)
      }
    }
    for (let about = 0; about < last.length; about++) {
      while (last[about]! > 0) {
        const state = waiting[last[about]!]!
        last[about] = before[last[about]!]!
        const row = Math.floor((state >> 1) / width)
        const column = (state >> 1) - row * width
        const left = leastFrom(state & 1, column, row)
        if (left === 0) return bendsTo(state, line)
        const wasReachedSooner = (((costs[state]! + left) / ALIKE) | 0) < about
        if (wasReachedSooner) continue
        // Going straight on, a line never turns back, so it only leads away from where it came.
        const origin = origins[state]!
        for (let axis = 0; axis < 2; axis++) {
          const isTurn = (state & 1) !== axis
          if (isTurn || origin < state) goOn(state, axis, 1, column, row)
          if (isTurn || origin < 0 || origin > state) goOn(state, axis, -1, column, row)
        }
      }
    }
    return undefined
  }
}

/** An end on a fixed side is a bend of its own. */
function onSide(board: RoutingBoard, end: LineEnd, bend: Point): Way {
  if (!end.side) return []
  const { x, y } = sideAnchors(cardOf(board, end))[end.side]
  return [isHorizontalSide(end.side) ? { x: bend.x, y } : { x, y: bend.y }]
}

function distance(at: number, from: number, length: number): number {
  return at < from ? from - at : Math.max(0, at - from - length)
}
