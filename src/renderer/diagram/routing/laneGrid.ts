import { expandRect, type Point, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'

import { type Axis, LEVEL, UPRIGHT } from './drawnLegs.ts'
import { APART, firstLaneFrom, FROM_CARDS, type Lanes, lanesBetween } from './lanes.ts'
import type { RoutingBoard } from './tiers.ts'

/** How far around all cards and groups lines may run: as far as there is sheet. */
const AROUND = 36
/** A line does not turn nearer to a card, or its head would lie in the bend. */
const HEAD_ROOM = 13

export const NO_CARD = -1
/** More than one, or the name of a group. */
const SEVERAL = -2
export const FRAME = -3

/** What lies on the step from each place to the next along one axis. */
interface Steps {
  /** How much further in the list of places the next one stands. */
  readonly stride: number
  readonly card: Int16Array
  /** How many lines run so near beside it that it is taken, and how many it crosses. */
  readonly beside: Uint16Array
  readonly crossed: Uint16Array
}

/** All places where lanes of a board cross, row by row, with the lines that run there. */
export interface LaneGrid {
  readonly columns: Lanes
  readonly rows: Lanes
  readonly along: { readonly x: Steps; readonly y: Steps }
  /** Whether a line may turn at each place. */
  readonly turns: Uint8Array
  readonly placesIn: (rect: Rect) => number[]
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
    beside: new Uint16Array(size),
    crossed: new Uint16Array(size),
  })
  const steps = { x: stepsOf(1), y: stepsOf(columns.at.length) }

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
  const placesIn = ({ x, y, width, height }: Rect) => {
    const [left, right] = [firstLaneFrom(columns, x), firstLaneFrom(columns, x + width)]
    const [top, bottom] = [firstLaneFrom(rows, y), firstLaneFrom(rows, y + height)]
    return Array.from({ length: Math.max(0, bottom - top) }, (_, row) =>
      Array.from(
        { length: Math.max(0, right - left) },
        (_, column) => (top + row) * columns.at.length + left + column,
      ),
    ).flat()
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
  const turns = new Uint8Array(size).fill(1)
  for (const card of cards) for (const place of placesIn(expandRect(card, HEAD_ROOM))) turns[place] = 0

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
      const { beside } = steps[axis.along]
      stepsIn(near, axis, (step) => (beside[step]! += by))
      const { crossed } = steps[other.along]
      stepsIn(leg, other, (step) => (crossed[step]! += by))
    }
  }
  return { columns, rows, along: steps, turns, placesIn, count }
}
