import { expandRect, type Point, type Rect, rectCenter, unionRects } from '#renderer/geometry/rectangles.ts'

import { ANYWHERE, FRAME, type LaneGrid, NARROW, NO_CARD, TO_OWN_CARD } from './laneGrid.ts'
import { cardOf, type Connector, frameAround, type RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

/** So much longer may a line become to turn once less. */
export const BEND = 300

/** Where a line may end on the side of a card. */
const FROM_CORNER = 11
/** Ways whose costs differ by less are looked at in any order. */
const ALIKE = 8
const NOT_REACHED = 2 ** 31 - 1

/** Answers the bends of the cheapest way that is free for a line, if it costs less than the given most. */
export function waySearch(
  board: RoutingBoard,
  { columns, rows, along: { x, y }, turns, placesIn }: LaneGrid,
): (line: Connector, most: number) => Way | undefined {
  const width = columns.at.length
  const height = rows.at.length
  const cards = [...board.nodes.keys()]
  // Of each place and axis on which it is reached. To make these lists anew would take longer than most searches.
  const costs = new Int32Array(2 * turns.length).fill(NOT_REACHED)
  const origins = new Int32Array(2 * turns.length)
  // What waits to be gone on from, and for each the one that waited before it at about the same cost; 0 is none.
  const waiting: number[] = [0]
  const before: number[] = [0]
  let count = 0

  const distancesTo = (rect: Rect) => {
    const [level, upright] = [new Int32Array(width), new Int32Array(height)]
    for (let i = 0; i < width; i++) level[i] = distance(columns.at[i]!, rect.x, rect.width)
    for (let i = 0; i < height; i++) upright[i] = distance(rows.at[i]!, rect.y, rect.height)
    return [level, upright] as const
  }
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

    /** What a way from there to the goal costs at least. */
    const leastFrom = (state: number, column: number, row: number) => {
      const [level, upright] = [toGoal[0][column]!, toGoal[1][row]!]
      const hasToTurn = ((state & 1) === 0 ? upright : level) > 0
      return level + upright + (hasToTurn ? BEND : 0)
    }

    for (; count > 0; count--) costs[waiting[count]!] = NOT_REACHED
    const last = new Int32Array(Math.ceil(most / ALIKE))
    const reach = (state: number, column: number, row: number, cost: number, origin: number) => {
      if (cost >= costs[state]!) return
      const expected = cost + leastFrom(state, column, row)
      if (expected >= most) return
      costs[state] = cost
      origins[state] = origin
      const about = (expected / ALIKE) | 0
      count++
      waiting[count] = state
      before[count] = last[about]!
      last[about] = count
    }
    /** A line runs straight into its cards, not along their edges. */
    const isOpen = (card: number, axis: number, lane: number) => {
      if (card === NO_CARD || (card === FRAME && !isFramed)) return true
      const own = card === from ? toBegin : card === to ? toGoal : undefined
      return own?.[1 - axis]![lane] === 0
    }
    const mayTurn = (place: number, column: number, row: number) =>
      turns[place] === ANYWHERE ||
      (turns[place] === TO_OWN_CARD && (faces(toGoal, column, row) || faces(toBegin, column, row)))
    /** To the next place where the line may turn or end: there are many more lanes than places to turn. */
    const goAlong = (axis: number, ahead: number, state: number, column: number, row: number) => {
      const { stride, card, cost: costOf } = axis === 0 ? x : y
      const lane = axis === 0 ? row : column
      const room = axis === 0 ? (ahead > 0 ? width - 1 - column : column) : ahead > 0 ? height - 1 - row : row
      let place = state >> 1
      let cost = costs[state]! + ((state & 1) === axis ? 0 : BEND)
      for (let gone = 1; gone <= room; gone++) {
        const step = ahead > 0 ? place : place - stride
        if (!isOpen(card[step]!, axis, lane)) return
        cost += costOf[step]!
        if (cost >= most) return
        place += ahead * stride
        const toColumn = axis === 0 ? column + ahead * gone : column
        const toRow = axis === 0 ? row : row + ahead * gone
        if (mayTurn(place, toColumn, toRow) || toGoal[0][toColumn]! + toGoal[1][toRow]! === 0) {
          reach(2 * place + axis, toColumn, toRow, cost, state)
          return
        }
      }
    }
    const goOn = (state: number, column: number, row: number) => {
      // Going straight on, a line never turns back, so it only leads away from where it came.
      const origin = origins[state]!
      const turnsHere = mayTurn(state >> 1, column, row)
      for (let axis = 0; axis < 2; axis++) {
        const isTurn = axis !== (state & 1)
        if (isTurn && !turnsHere) continue
        if (isTurn || origin < state) goAlong(axis, 1, state, column, row)
        if (isTurn || origin < 0 || origin > state) goAlong(axis, -1, state, column, row)
      }
    }

    placesIn(begin, (place, column, row) => {
      reach(2 * place, column, row, 0, -1)
      reach(2 * place + 1, column, row, 0, -1)
    })
    for (let about = 0; about < last.length; about++) {
      while (last[about]! > 0) {
        const state = waiting[last[about]!]!
        last[about] = before[last[about]!]!
        const row = ((state >> 1) / width) | 0
        const column = (state >> 1) - row * width
        const left = leastFrom(state, column, row)
        if (left === 0) return bendsTo(state, rectCenter(unionRects([begin, goal])!))
        const wasReachedSooner = (((costs[state]! + left) / ALIKE) | 0) < about
        if (!wasReachedSooner) goOn(state, column, row)
      }
    }
    return undefined
  }
}

/** Whether a line that turns there can run straight into the card. */
function faces([level, upright]: readonly [Int32Array, Int32Array], column: number, row: number): boolean {
  const [beside, above] = [level[column]!, upright[row]!]
  return (beside === 0 || above === 0) && beside + above < NARROW
}

function distance(at: number, from: number, length: number): number {
  return Math.max(from - at, 0, at - from - length)
}
