import { clamp, expandRect, type Point, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'

import { LEVEL, UPRIGHT } from './drawnLegs.ts'
import { countBefore, type Gaps, gapsBetween } from './gaps.ts'
import type { Connector, RoutingBoard } from './tiers.ts'

/** How far around all cards and groups lines may run: as far as there is sheet. */
const AROUND = 30
/** How near to a card a line runs that passes it: one still comes between two cards that stand close. */
const FROM_CARDS = 7
/** How much of a gap each of its lines needs at least. */
const LINE = 6
/** Lines of one gap are set apart later; until then only their order counts. */
const BESIDE = 0.25
/** How near to the edge of a gap one of them runs. */
const FROM_EDGE = 2
/** In each gap: a line runs before all others there, in their midst or behind them. */
const LANES = 3

export const FREE = 0
/** More than one card, or the name of a group. */
const SHUT = -1
/** The edge of the frame, which only lines from outside cross. */
export const FRAME = -2

/** The lanes that run across an axis, in their order. */
interface Lanes {
  readonly gaps: Gaps
  /** The middle of the gap of each, by which lengths are measured. */
  readonly middle: Float64Array
  /** What a line costs more that runs there. */
  readonly price: Float64Array
  /** How many lines its gap has room for. */
  readonly room: Float64Array
  /** How much further in the list of places the next lane crosses. */
  readonly stride: number
  /** What lies between each place and the next: the number of a card, from 1, or one of the above. */
  readonly between: Int16Array
  /** How many lines run through there. */
  readonly crossed: Int16Array
  /** The lines of each gap. */
  readonly runs: readonly Set<Run>[]
}

/** A straight part of a line, and in which gap it runs, between which others. */
export interface Run {
  readonly along: Lanes
  readonly across: Lanes
  readonly at: number
  readonly from: number
  readonly to: number
  readonly gap: number
  readonly first: number
  readonly last: number
}

/** All places where lanes of a board cross, row by row, with the lines that run there. */
export interface LaneGrid {
  readonly x: Lanes
  readonly y: Lanes
  readonly cardNumber: (id: string) => number
  readonly runsOf: (path: readonly Point[]) => readonly Run[]
  /** Takes a line into account (1), or no longer (-1). */
  readonly count: (runs: readonly Run[], by: 1 | -1) => void
  /** Whether other lines take all room of a lane where the given one crosses it. */
  readonly isFull: (lanes: Lanes, lane: number, crossing: Lanes, at: number) => boolean
  readonly isBlocked: (line: Connector, runs: readonly Run[]) => boolean
  /** Where a line runs that goes along a lane from one to another that cross it: next to what runs beside it. */
  readonly placeIn: (lanes: Lanes, lane: number, one: number, other: number) => number
}

export function laneGrid(board: RoutingBoard): LaneGrid {
  const cards = Array.from(board.nodes.values(), ({ rect }) => rect)
  const frames = board.frame ? [board.frame] : []
  const inner = unionRects([...board.groups, ...frames]) ?? unionRects(cards)!
  const outer = expandRect(unionRects([...cards, inner])!, AROUND)
  const obstacles = [...cards.map((card) => expandRect(card, FROM_CARDS)), ...board.names]
  const columns = gapsBetween([...obstacles, ...frames], LEVEL, inner, outer)
  const rows = gapsBetween([...obstacles, ...frames], UPRIGHT, inner, outer)
  const width = LANES * columns.end.length
  const lanesOf = (gaps: Gaps, stride: number): Lanes => {
    const ofGap = (values: Float64Array) =>
      Float64Array.from({ length: LANES * values.length }, (_, lane) => values[Math.floor(lane / LANES)]!)
    return {
      gaps,
      middle: ofGap(gaps.middle),
      price: ofGap(gaps.price),
      room: ofGap(gaps.end.map((end, gap) => 1 + Math.floor((2 * (end - gaps.middle[gap]!)) / LINE))),
      stride,
      between: new Int16Array(width * LANES * rows.end.length),
      crossed: new Int16Array(width * LANES * rows.end.length),
      runs: Array.from(gaps.end, () => new Set<Run>()),
    }
  }
  const lanes = { x: lanesOf(columns, 1), y: lanesOf(rows, width) }

  const shut = ([left, right]: Range, [top, bottom]: Range, by: number) => {
    const shutStep = ({ between }: Lanes, place: number) => {
      between[place] = between[place] === FREE ? by : SHUT
    }
    for (let row = LANES * top; row < LANES * bottom; row++) {
      for (let column = Math.max(0, LANES * left - 1); column < LANES * right; column++) {
        shutStep(lanes.x, row * width + column)
      }
    }
    for (let row = Math.max(0, LANES * top - 1); row < LANES * bottom; row++) {
      for (let column = LANES * left; column < LANES * right; column++) {
        shutStep(lanes.y, row * width + column)
      }
    }
  }
  obstacles.forEach(({ x, y, width: wide, height }, i) =>
    shut(gapsUnder(columns, x, wide), gapsUnder(rows, y, height), i < cards.length ? i + 1 : SHUT),
  )
  const shutEdge = ({ x, y, width: wide, height }: Rect) =>
    shut(middlesIn(columns, x, wide), middlesIn(rows, y, height), FRAME)
  for (const { x, y, width: wide, height } of frames) {
    for (const edge of [x, x + wide]) shutEdge({ x: edge, y, width: 0, height })
    for (const edge of [y, y + height]) shutEdge({ x, y: edge, width: wide, height: 0 })
  }
  const numbers = new Map(Array.from(board.nodes.keys(), (id, i) => [id, i + 1]))
  const cardNumber = (id: string) => numbers.get(id)!

  return {
    ...lanes,
    cardNumber,
    runsOf: (path) =>
      path.slice(1).map((to, i) => {
        const from = path[i]!
        const { along, across } = Math.abs(to.x - from.x) > Math.abs(to.y - from.y) ? LEVEL : UPRIGHT
        const [start, end] = [Math.min(from[along], to[along]), Math.max(from[along], to[along])]
        return {
          along: lanes[along],
          across: lanes[across],
          at: from[across],
          from: start,
          to: end,
          gap: gapAt(lanes[across], from[across]),
          first: slotAt(lanes[along], start),
          last: slotAt(lanes[along], end),
        }
      }),
    count(runs, by) {
      for (const run of runs) {
        const { along, across, at, gap, first, last } = run
        const slot = slotAt(across, at) * across.stride
        for (let lane = first + 1; lane <= last; lane++) across.crossed[slot + lane * along.stride]! += by
        if (by > 0) across.runs[gap]!.add(run)
        else across.runs[gap]!.delete(run)
      }
    },
    placeIn({ gaps, runs }, lane, one, other) {
      const gap = Math.floor(lane / LANES)
      const [first, last] = [Math.min(one, other), Math.max(one, other)]
      const middle = gaps.middle[gap]!
      const room = Math.max(0, gaps.end[gap]! - middle - FROM_EDGE)
      // What stands before the line, and what behind it.
      let [before, behind] = [-Infinity, Infinity]
      for (const run of runs[gap]!) {
        if (run.first >= last || run.last < first) continue
        const isBefore = lane % LANES === 2 || (lane % LANES === 1 && run.at < middle)
        if (isBefore) before = Math.max(before, run.at)
        else behind = Math.min(behind, run.at)
      }
      const at =
        before + BESIDE < behind - BESIDE
          ? clamp(middle, before + BESIDE, behind - BESIDE)
          : (before + behind) / 2
      return clamp(at, middle - room, middle + room)
    },
    isFull({ crossed, stride, room }, lane, crossing, at) {
      const first = (lane - (lane % LANES)) * stride + at * crossing.stride
      return crossed[first]! + crossed[first + stride]! >= room[lane]!
    },
    isBlocked({ source, target }, runs) {
      const passed = [FREE, FRAME, cardNumber(source.nodeId), cardNumber(target.nodeId)]
      return runs.some(({ along, across, gap, first, last }) => {
        for (let lane = first; lane < last; lane++) {
          if (!passed.includes(along.between[LANES * gap * across.stride + lane * along.stride]!)) return true
        }
        return false
      })
    },
  }
}

type Range = readonly [first: number, end: number]

/** The gaps of which a part lies there. */
function gapsUnder({ end }: Gaps, from: number, length: number): Range {
  return [countBefore(end, from + 1), countBefore(end, from + length - 1) + 1]
}

/** The gaps of which the middle lies there. */
function middlesIn({ middle }: Gaps, from: number, length: number): Range {
  return [countBefore(middle, from), countBefore(middle, from + length)]
}

function gapAt({ gaps: { end } }: Lanes, place: number): number {
  return Math.min(countBefore(end, place), end.length - 1)
}

function slotAt(lanes: Lanes, place: number): number {
  const gap = gapAt(lanes, place)
  return LANES * gap + (place < lanes.gaps.middle[gap]! ? 0 : 1)
}
