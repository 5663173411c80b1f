import { expandRect, type Point, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'

import { type Axis, LEVEL, UPRIGHT } from './drawnLegs.ts'
import { APART, firstLaneFrom, FROM_CARDS, type Lanes, lanesBetween } from './lanes.ts'
import type { RoutingBoard } from './tiers.ts'

/** How far around all cards and groups lines may run: as far as there is sheet. */
const AROUND = 30
/** A line does not turn nearer to a card, or its head would lie in the bend. */
const HEAD_ROOM = 13

/** Between two cards that are so near lines only turn off to end at one of them. */
export const NARROW = 300
const NOWHERE = 0
export const TO_OWN_CARD = 1
export const ANYWHERE = 2

export const NO_CARD = -1
/** More than one, or the name of a group. */
const SEVERAL = -2
export const FRAME = -3

/** So much longer may a line become to cross one line less. */
export const CROSSING = 900
/** More than any way costs: nothing runs so near beside another line. */
const TAKEN = 2 ** 20

/** What lies on the step from each place to the next along one axis. */
interface Steps {
  /** How much further in the list of places the next one stands. */
  readonly stride: number
  readonly card: Int16Array
  /** Its length, which counts for more aside, and what the lines cost that run there. */
  readonly cost: Int32Array
}

/** All places where lanes of a board cross, row by row, with the lines that run there. */
export interface LaneGrid {
  readonly columns: Lanes
  readonly rows: Lanes
  readonly along: { readonly x: Steps; readonly y: Steps }
  /** Which lines may turn at each place. */
  readonly turns: Uint8Array
  readonly placesIn: (rect: Rect, visit: (place: number, column: number, row: number) => void) => void
  /** Takes a line into account (1), or no longer (-1). */
  readonly count: (path: readonly Point[], by: 1 | -1) => void
}

export function laneGrid(board: RoutingBoard): LaneGrid {
  const cards = Array.from(board.nodes.values(), ({ rect }) => rect)
  const frames = board.frame ? [board.frame] : []
  const inner = unionRects([...board.groups, ...frames]) ?? unionRects(cards)!
  const outer = expandRect(unionRects([...cards, inner])!, AROUND)
  const columns = lanesBetween([...cards, ...frames], LEVEL, inner, outer)
  const rows = lanesBetween([...cards, ...frames], UPRIGHT, inner, outer)
  const lanes = { x: columns, y: rows }
  const size = columns.at.length * rows.at.length
  const stepsOf = (stride: number): Steps => ({
    stride,
    card: new Int16Array(size).fill(NO_CARD),
    cost: new Int32Array(size),
  })
  const steps = { x: stepsOf(1), y: stepsOf(columns.at.length) }
  for (let row = 0, place = 0; row < rows.at.length; row++) {
    for (let column = 0; column < columns.at.length; column++, place++) {
      steps.x.cost[place] = Math.ceil((columns.at[column + 1]! - columns.at[column]!) * rows.price[row]!)
      steps.y.cost[place] = Math.ceil((rows.at[row + 1]! - rows.at[row]!) * columns.price[column]!)
    }
  }

  const stepsIn = (rect: Rect, { along, length, across, depth }: Axis, visit: (step: number) => void) => {
    const first = Math.max(0, firstLaneFrom(lanes[along], rect[along]) - 1)
    const end = firstLaneFrom(lanes[along], rect[along] + rect[length])
    const endLane = firstLaneFrom(lanes[across], rect[across] + rect[depth])
    for (let lane = firstLaneFrom(lanes[across], rect[across]); lane < endLane; lane++) {
      for (let step = first; step < end; step++) {
        visit(lane * steps[across].stride + step * steps[along].stride)
      }
    }
  }
  const placesIn = (rect: Rect, visit: (place: number, column: number, row: number) => void) => {
    const [left, right] = [firstLaneFrom(columns, rect.x), firstLaneFrom(columns, rect.x + rect.width)]
    const [top, bottom] = [firstLaneFrom(rows, rect.y), firstLaneFrom(rows, rect.y + rect.height)]
    for (let row = top; row < bottom; row++) {
      for (let column = left; column < right; column++) visit(row * columns.at.length + column, column, row)
    }
  }

  const shut = (rect: Rect, by: number) => {
    for (const axis of [LEVEL, UPRIGHT]) {
      const { card } = steps[axis.along]
      stepsIn(expandRect(rect, FROM_CARDS - 1), axis, (step) => {
        card[step] = card[step] === NO_CARD ? by : SEVERAL
      })
    }
  }
  cards.forEach(shut)
  for (const { title } of board.groups) if (title) shut(title, SEVERAL)
  for (const { x, y, width, height } of frames) {
    for (const edge of [x, x + width]) shut({ x: edge, y, width: 0, height }, FRAME)
    for (const edge of [y, y + height]) shut({ x, y: edge, width, height: 0 }, FRAME)
  }
  const turns = new Uint8Array(size).fill(ANYWHERE)
  for (const card of cards) placesIn(expandRect(card, HEAD_ROOM), (place) => (turns[place] = NOWHERE))
  // On each lane, the places from the end of one card to the start of the next.
  for (const { along, across } of [LEVEL, UPRIGHT]) {
    const { card, stride } = steps[along]
    const { at } = lanes[along]
    for (let lane = 0; lane < lanes[across].at.length; lane++) {
      const first = lane * steps[across].stride
      let start = at.length
      for (let end = 0; end < at.length - 1; end++) {
        if (card[first + end * stride] === NO_CARD) continue
        const isNarrow = start <= end && at[end]! - at[start]! < NARROW
        for (let i = start; isNarrow && i <= end; i++) {
          const place = first + i * stride
          turns[place] = Math.min(turns[place]!, TO_OWN_CARD)
        }
        start = end + 1
      }
    }
  }

  const count = (path: readonly Point[], by: 1 | -1) => {
    for (const [i, to] of path.slice(1).entries()) {
      const from = path[i]!
      const direction = legAxis(from, to)
      if (direction === 'diagonal') continue
      const [axis, other] = direction === 'horizontal' ? [LEVEL, UPRIGHT] : [UPRIGHT, LEVEL]
      const leg = {
        x: Math.min(from.x, to.x),
        y: Math.min(from.y, to.y),
        width: Math.abs(to.x - from.x),
        height: Math.abs(to.y - from.y),
      }
      const near = expandRect(
        { ...leg, [axis.across]: leg[axis.across] + 0.5 - APART / 2, [axis.depth]: APART - 1 },
        APART / 2,
      )
      const beside = steps[axis.along].cost
      stepsIn(near, axis, (step) => (beside[step]! += by * TAKEN))
      const crossed = steps[other.along].cost
      stepsIn(leg, other, (step) => (crossed[step]! += by * CROSSING))
    }
  }
  return { columns, rows, along: steps, turns, placesIn, count }
}
