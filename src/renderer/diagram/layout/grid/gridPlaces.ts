import type { Point } from '#renderer/geometry/rectangles.ts'

import type { Arrangement } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { columnGap, rowGap, SHELF_GAP } from './gridShapes.ts'

/** Air on both sides of a label that stands between two cards, for the line and its head. */
const AROUND_LABEL = 32
/** What a further line takes in the lane between two columns or rows, and how many find room as it is. */
const LANE = 12
const FREE_LANES = 3

/** The middle of each card, in columns and rows that run through the whole board. */
export function gridPlaces(
  board: GridBoard,
  { columnOf, rowOf }: Arrangement,
  shelfRows: number,
): ReadonlyMap<string, Point> {
  const { cards, spacing } = board
  const needs = needsOf(board, columnOf, rowOf)
  const x = middles(
    cards.map(({ width }, i) => ({ rank: columnOf[i]!, size: width })),
    (before) => Math.max(columnGap(spacing), needs.columns.get(before) ?? 0),
  )
  const y = middles(
    cards.map(({ height }, i) => ({ rank: rowOf[i]!, size: height })),
    (before, next) =>
      Math.max(rowGap(spacing), needs.rows.get(before) ?? 0) +
      (Math.floor(before / shelfRows) === Math.floor(next / shelfRows) ? 0 : SHELF_GAP),
  )
  return new Map(cards.map(({ id }, i) => [id, { x: x.get(columnOf[i]!)!, y: y.get(rowOf[i]!)! }]))
}

/** One after another; what is empty takes no room. */
function middles(
  cards: readonly { readonly rank: number; readonly size: number }[],
  gapBetween: (before: number, next: number) => number,
): Map<number, number> {
  const sizes = new Map<number, number>()
  for (const { rank, size } of cards) sizes.set(rank, Math.max(size, sizes.get(rank) ?? 0))
  const at = new Map<number, number>()
  let before: number | undefined
  for (const rank of [...sizes.keys()].toSorted((a, b) => a - b)) {
    const from = before === undefined ? 0 : at.get(before)! + sizes.get(before)! / 2 + gapBetween(before, rank)
    at.set(rank, before === undefined ? 0 : from + sizes.get(rank)! / 2)
    before = rank
  }
  return at
}

/** How far apart the labels and lines between them hold two columns or rows, by the first of the two. */
function needsOf({ cards, lines }: GridBoard, columnOf: Int32Array, rowOf: Int32Array) {
  const indexes = new Map(cards.map(({ id }, i) => [id, i]))
  const columns = new Map<number, number>()
  const rows = new Map<number, number>()
  const need = (gaps: Map<number, number>, at: number, room: number) => gaps.set(at, Math.max(room, gaps.get(at) ?? 0))
  for (const { source, target, label } of lines) {
    const [from, to] = [indexes.get(source), indexes.get(target)]
    if (from === undefined || to === undefined || !label) continue
    const [wide, high] = [columnOf[to]! - columnOf[from]!, rowOf[to]! - rowOf[from]!]
    if (high === 0 && Math.abs(wide) === 1) need(columns, Math.min(columnOf[from]!, columnOf[to]!), label.width + AROUND_LABEL)
    if (wide === 0 && Math.abs(high) === 1) need(rows, Math.min(rowOf[from]!, rowOf[to]!), label.height + AROUND_LABEL)
  }
  return { columns, rows }
}
void LANE
void FREE_LANES
