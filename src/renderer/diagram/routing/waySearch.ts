import { expandRect, type Point, type Rect, rectCenter, unionRects } from '#renderer/geometry/rectangles.ts'

import { FRAME, type LaneGrid, NO_CARD } from './laneGrid.ts'
import { cardOf, type Connector, frameAround, type RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

/** So much longer may a line become to turn once less, and to cross one line less. */
export const BEND = 100
export const CROSSING = 300

/** Where a line may end on the side of a card. */
const FROM_CORNER = 11
/** Ways whose costs differ by less are looked at in any order. */
const ALIKE = 8
const NOT_REACHED = 2 ** 31 - 1

/** Answers the bends of the cheapest way that is free for a line, if it costs less than the given most. */
export function waySearch(
  board: RoutingBoard,
  { columns, rows, along, turns, placesIn }: LaneGrid,
): (line: Connector, most: number) => Way | undefined {
  const width = columns.at.length
  const cards = [...board.nodes.keys()]
  const directions = [1, -1].flatMap((ahead) => [
    { axis: 0, ahead, ...along.x, at: columns.at, price: rows.price },
    { axis: 1, ahead, ...along.y, at: rows.at, price: columns.price },
  ])
  // Of each place and axis on which it is reached. To make these lists anew would take longer than most searches.
  const costs = new Int32Array(2 * turns.length)
  const origins = new Int32Array(2 * turns.length)

  const distancesTo = ({ x, y, width: w, height: h }: Rect) =>
    [
      Int32Array.from(columns.at, (at) => Math.max(x - at, 0, at - x - w)),
      Int32Array.from(rows.at, (at) => Math.max(y - at, 0, at - y - h)),
    ] as const
  const pointAt = (state: number): Point => {
    const place = state >> 1
    return { x: columns.at[place % width]!, y: rows.at[Math.floor(place / width)]! }
  }
  /** A straight way has a point in its middle, which holds it in its lane. */
  const bendsTo = (end: number, middle: Point): Way => {
    const bends: Point[] = []
    for (let state = end; origins[state]! >= 0; state = origins[state]!) {
      const isBend = ((state ^ origins[state]!) & 1) === 1
      if (isBend) bends.unshift(pointAt(origins[state]!))
    }
    if (bends.length > 0) return bends
    const { x, y } = pointAt(end)
    return [(end & 1) === 0 ? { x: middle.x, y } : { x, y: middle.y }]
  }

  return (line, most) => {
    const { source, target } = line
    const isFramed = frameAround(board, line) !== undefined
    const [from, to] = [cards.indexOf(source.nodeId), cards.indexOf(target.nodeId)]
    const begin = expandRect(cardOf(board, source), -FROM_CORNER)
    const goal = expandRect(cardOf(board, target), -FROM_CORNER)
    const [toBegin, toGoal] = [distancesTo(begin), distancesTo(goal)]

    costs.fill(NOT_REACHED)
    const waiting = Array.from<number[] | undefined>({ length: Math.ceil(most / ALIKE) })
    const reach = (state: number, cost: number, origin: number) => {
      if (cost >= costs[state]!) return
      const place = state >> 1
      const expected = cost + toGoal[0][place % width]! + toGoal[1][Math.floor(place / width)]!
      if (expected >= most) return
      costs[state] = cost
      origins[state] = origin
      ;(waiting[Math.floor(expected / ALIKE)] ??= []).push(state)
    }
    /** A line runs straight into its cards, not along their edges. */
    const isOpen = (card: number, axis: number, lane: number) => {
      if (card === NO_CARD || (card === FRAME && !isFramed)) return true
      const own = card === from ? toBegin : card === to ? toGoal : undefined
      return own?.[1 - axis]![lane] === 0
    }
    const goOn = (state: number, column: number, row: number) => {
      const place = state >> 1
      for (const { axis, ahead, stride, card, beside, crossed, at, price } of directions) {
        const index = axis === 0 ? column : row
        const lane = axis === 0 ? row : column
        const isTurn = axis !== (state & 1)
        const isEnd = index + ahead < 0 || index + ahead >= at.length
        if (isEnd || (isTurn && !turns[place])) continue
        const step = ahead > 0 ? place : place - stride
        if (beside[step]! > 0 || !isOpen(card[step]!, axis, lane)) continue
        const length = Math.ceil(Math.abs(at[index + ahead]! - at[index]!) * price[lane]!)
        const paid = length + crossed[step]! * CROSSING + (isTurn ? BEND : 0)
        reach(2 * (place + ahead * stride) + axis, costs[state]! + paid, state)
      }
    }

    for (const place of placesIn(begin)) {
      reach(2 * place, 0, -1)
      reach(2 * place + 1, 0, -1)
    }
    for (let next = 0; next < waiting.length; next++) {
      for (let state = waiting[next]?.pop(); state !== undefined; state = waiting[next]?.pop()) {
        const column = (state >> 1) % width
        const row = Math.floor((state >> 1) / width)
        const left = toGoal[0][column]! + toGoal[1][row]!
        if (left === 0) return bendsTo(state, rectCenter(unionRects([begin, goal])!))
        const wasReachedSooner = Math.floor((costs[state]! + left) / ALIKE) < next
        if (!wasReachedSooner) goOn(state, column, row)
      }
    }
    return undefined
  }
}
