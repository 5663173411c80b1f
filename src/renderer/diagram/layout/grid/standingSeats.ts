import type { Point } from '#renderer/geometry/rectangles.ts'

import {
  type Area,
  areaAround,
  areaHolds,
  areasMeet,
  type Cell,
  cellsIn,
  ownArea,
  roomForBorders,
  withCard,
  withoutGaps,
} from './areas.ts'
import { FREE, type Seats } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { pitchOf } from './gridShapes.ts'
import { sizeOf, withRoomFor } from './makeRoom.ts'

/** With a larger share of its cards beside all others, a board doesn't stand in a grid. */
const MOST_NEWCOMERS = 0.25

interface StandingSeats extends Seats {
  /** Cards that stood in no cell, and can take any that is free. */
  readonly newcomers: readonly number[]
}

/** Every card in the cell where it stands. What was added gets one where the fewest others have to move. */
export function standingSeats(board: GridBoard): StandingSeats | undefined {
  const { areas, newcomers } = areasAsStanding(board)
  if (newcomers.length > mostNewcomers(board)) return undefined
  const all = newcomers.reduce((held, card) => withRoomFor(board, held, card), areas)
  const seats = seatsIn(board, all)
  return seats.grid.scale < Infinity ? { ...seats, newcomers } : undefined
}

function mostNewcomers({ cards }: GridBoard): number {
  return Math.max(1, cards.length * MOST_NEWCOMERS)
}

function areasAsStanding(board: GridBoard) {
  const { cards } = board
  const isInLine = (one: Point, other: Point) =>
    Math.abs(one.x - other.x) < 1 || Math.abs(one.y - other.y) < 1
  const inLine = cards.map(({ at }) => cards.filter((other) => isInLine(at, other.at)).length)
  const cellOf = cellsThrough(
    board,
    cards.filter((_, card) => inLine[card]! > 1),
  )

  let areas: readonly Area[] = []
  const newcomers: number[] = []
  for (const card of [...cards.keys()].toSorted((a, b) => inLine[b]! - inLine[a]! || a - b)) {
    const { at, group } = cards[card]!
    const cell = cellOf(at)
    const next = cell && joined(areas, group, card, cell)
    if (next) areas = next
    else newcomers.push(card)
  }
  return { areas: withoutGaps(areas), newcomers }
}

/** The cell of each place, in columns and rows through the cards that stand in line with others. */
function cellsThrough(board: GridBoard, inLine: GridBoard['cards']): (at: Point) => Cell | undefined {
  const { cards } = board
  const pitch = pitchOf(board)
  const through = cards.length - inLine.length > mostNewcomers(board) ? cards : inLine
  const lineAt = (axis: 'x' | 'y', apart: number) => {
    const lines: number[] = []
    for (const value of through.map(({ at }) => at[axis]).toSorted((a, b) => a - b)) {
      if (lines.length === 0 || value - lines.at(-1)! >= apart / 2) lines.push(value)
    }
    return (at: Point) => {
      const far = lines.map((line) => Math.abs(line - at[axis]))
      return far.findIndex((each) => each < apart / 2 && each === Math.min(...far))
    }
  }
  const [columnAt, rowAt] = [lineAt('x', pitch.width), lineAt('y', pitch.height)]
  return (at) => {
    const cell = { column: columnAt(at), row: rowAt(at) }
    return cell.column < 0 || cell.row < 0 ? undefined : cell
  }
}

/** The areas with one card more; nothing where another card, or another group, stands there. */
function joined(
  areas: readonly Area[],
  group: string | undefined,
  card: number,
  cell: Cell,
): readonly Area[] | undefined {
  const isTaken = [...(ownArea(areas, group)?.seats.values() ?? [])].some(
    ({ column, row }) => column === cell.column && row === cell.row,
  )
  const next = withCard(areas, group, card, cell)
  const own = next.at(-1)!
  return isTaken || next.some((area) => area !== own && areasMeet(area, own)) ? undefined : next
}

/** Each group keeps to its area; the cards in none may take every cell between these. */
function seatsIn(board: GridBoard, areas: readonly Area[]): Seats {
  const all = areaAround(areas)
  const columns = all.right + 1
  const numberOf = ({ column, row }: Cell) => row * columns + column
  const groups = areas.filter(({ group }) => group !== undefined)
  const between = cellsIn(all).filter((cell) => !groups.some((area) => areaHolds(area, cell)))
  const blocks = [...groups.map(cellsIn), ...(groups.length < areas.length ? [between] : [])].map((cells) =>
    cells.map(numberOf),
  )
  const cardIn = new Map(
    areas.flatMap(({ seats }) => [...seats].map(([card, cell]) => [numberOf(cell), card] as const)),
  )
  return {
    grid: {
      columns,
      rows: all.bottom + 1,
      leastRows: all.bottom + 1,
      scale: sizeOf(board, areas),
      isStanding: true,
      gapAbove: (row) => roomForBorders(areas, row - 1, row),
      blocksIn: () => blocks,
    },
    order: [],
    cells: blocks.map((cells) => cells.map((cell) => cardIn.get(cell) ?? FREE)),
  }
}
