import { clamp, type Point, type Size } from '#renderer/geometry/rectangles.ts'

import { MOST_SCALE } from '../../routing/labelSpots.ts'
import type { Arrangement } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { columnGap, roomsToRead, rowGap, type Shape, SHELF_GAP } from './gridShapes.ts'

/** A label between two cards leaves so much of its line, with the head. */
const AROUND_LABEL = 40
/** What each further line takes in a lane, and how much closer all stands: the widest for which there is room. */
const WIDTHS = [
  { lane: 12, closer: 0 },
  { lane: 12, closer: 24 },
  { lane: 8, closer: 24 },
  { lane: 4, closer: 24 },
  { lane: 0, closer: 24 },
]
/** So many lines find room between columns, rows and shelves as they are. */
const FREE_LANES = { columns: 2, rows: 2, shelves: 3 }

/** The middle of each card, in columns and rows that run through the whole board. */
export function gridPlaces(
  board: GridBoard,
  arrangement: Arrangement,
  { rows: shelfRows, scale }: Shape,
): ReadonlyMap<string, Point> {
  const { cards, spacing, room } = board
  const { columnOf, rowOf } = arrangement
  // On the screen labels stay as large as they are when the whole board is shown.
  const labels = labelsBetween(board, arrangement, board.proportion ? 1 : clamp(scale, 1, MOST_SCALE))
  const lanes = arrangement.lanes()
  const isShelf = (before: number, next: number) =>
    Math.floor(before / shelfRows) !== Math.floor(next / shelfRows)

  const columnsWith = ({ lane, closer }: (typeof WIDTHS)[number]) =>
    ranked(
      cards.map(({ width }, i) => ({ rank: columnOf[i]!, size: width })),
      (before, next) =>
        Math.max(columnGap(spacing), (labels.columns[before] ?? 0) - closer) +
        lane * Math.max(0, (lanes.columns[next] ?? 0) - FREE_LANES.columns),
    )
  const rowsWith = ({ lane, closer }: (typeof WIDTHS)[number]) =>
    ranked(
      cards.map(({ height }, i) => ({ rank: rowOf[i]!, size: height })),
      (before, next) => {
        const free = isShelf(before, next) ? FREE_LANES.shelves : FREE_LANES.rows
        return (
          Math.max(rowGap(spacing) - closer / 2, (labels.rows[before] ?? 0) - closer) +
          (isShelf(before, next) ? SHELF_GAP : 0) +
          lane * Math.max(0, (lanes.rows[next] ?? 0) - free)
        )
      },
    )
  const [allColumns, allRows] = [WIDTHS.map(columnsWith), WIDTHS.map(rowsWith)]
  const widestIn = ({ width, height }: Size) => {
    const columns = allColumns.find(({ length }) => length <= width)
    const rows = allRows.find(({ length }) => length <= height)
    return columns && rows && { columns, rows }
  }
  const narrowest = { columns: allColumns.at(-1)!, rows: allRows.at(-1)! }
  const fitting = [...roomsToRead(board), room].map(widestIn).find((found) => found !== undefined)
  const { columns, rows } = fitting ?? narrowest
  return new Map(
    cards.map(({ id }, i) => [
      id,
      { x: columns.middles.get(columnOf[i]!)!, y: rows.middles.get(rowOf[i]!)! },
    ]),
  )
}

interface Ranked {
  readonly middles: ReadonlyMap<number, number>
  readonly length: number
}

/** Columns or rows one after another; what is empty takes no room. */
function ranked(
  cards: readonly { readonly rank: number; readonly size: number }[],
  gapBetween: (before: number, next: number) => number,
): Ranked {
  const sizes = new Map<number, number>()
  for (const { rank, size } of cards) sizes.set(rank, Math.max(size, sizes.get(rank) ?? 0))
  const middles = new Map<number, number>()
  let length = 0
  let before: number | undefined
  for (const rank of [...sizes.keys()].toSorted((a, b) => a - b)) {
    if (before !== undefined) length += gapBetween(before, rank)
    middles.set(rank, length + sizes.get(rank)! / 2)
    length += sizes.get(rank)!
    before = rank
  }
  return { middles, length }
}

/** How far apart labels between neighbours hold two columns or rows, by the first of the two. */
function labelsBetween({ cards, lines }: GridBoard, { columnOf, rowOf }: Arrangement, scale: number) {
  const indexes = new Map(cards.map(({ id }, i) => [id, i]))
  const [columns, rows]: [number[], number[]] = [[], []]
  const hold = (gaps: number[], at: number, label: Size, length: keyof Size) => {
    gaps[at] = Math.max(gaps[at] ?? 0, Math.ceil(label[length] * scale) + AROUND_LABEL)
  }
  for (const { source, target, label } of lines) {
    const [from, to] = [indexes.get(source), indexes.get(target)]
    if (from === undefined || to === undefined || !label) continue
    const [wide, high] = [columnOf[to]! - columnOf[from]!, rowOf[to]! - rowOf[from]!]
    if (high === 0 && Math.abs(wide) === 1)
      hold(columns, Math.min(columnOf[from]!, columnOf[to]!), label, 'width')
    if (wide === 0 && Math.abs(high) === 1) hold(rows, Math.min(rowOf[from]!, rowOf[to]!), label, 'height')
  }
  return { columns, rows }
}
