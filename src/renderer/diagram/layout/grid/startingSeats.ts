import { FREE, type Seats } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { type Block, pitchOf, type Shape, SHELF_GAP, shelvesOf } from './gridShapes.ts'

/** A card that was added stands a little beside the row and column where it belongs, and is none of its own. */
const BESIDE_RANK = 0.5

/** One card after another, wherever they stand now. */
export function seatsInOrder({ blocks, rows, columns: width }: Shape): Seats {
  return {
    order: shelvesOf(blocks, width).flatMap((shelf) => shelf.map((block) => blocks.indexOf(block))),
    cells: blocks.map(({ cards, columns }) =>
      Array.from({ length: rows * columns }, (_, cell) => cards[cell] ?? FREE),
    ),
  }
}

/** Every card where it stands now, as far as the shape allows; what such seats once gave comes back as it was. */
export function seatsAsStanding(board: GridBoard, shape: Shape): Seats {
  const { rows, columns, shelves, blocks } = shape
  const pitch = pitchOf(board)
  const ranksAlong = (axis: 'x' | 'y', most: number, step: number) =>
    ranksOf(
      board.cards.map(({ at }) => at[axis]),
      most,
      step * BESIDE_RANK,
    )
  const columnAt = ranksAlong('x', columns, pitch.width)
  const rowAt = ranksAlong('y', rows * shelves, pitch.height)
  const starts = shelfStarts(board, shape, rowAt)
  const shelfOf = (row: number) => starts.findLastIndex((start) => start <= row)

  const mean = (cards: readonly number[], ranks: readonly number[]) =>
    cards.reduce((sum, card) => sum + ranks[card]!, 0) / cards.length
  const standing = blocks.map(({ cards }, i) => ({
    i,
    shelf: shelfOf(Math.round(mean(cards, rowAt))),
    column: mean(cards, columnAt),
  }))
  const order = standing
    .toSorted((a, b) => a.shelf - b.shelf || a.column - b.column || a.i - b.i)
    .map(({ i }) => i)

  const cells = blocks.map((): number[] => [])
  let taken = 0
  for (const i of order) {
    const block = blocks[i]!
    if (taken + block.columns > columns) taken = 0
    const first = { column: taken, row: starts[standing[i]!.shelf] ?? 0 }
    cells[i] = seated(block, rows, (card) => ({
      column: columnAt[card]! - first.column,
      row: rowAt[card]! - first.row,
    }))
    taken += block.columns
  }
  return { order, cells }
}

/** Each card in the free cell that is nearest to where it should be. */
function seated(
  { cards, columns }: Block,
  rows: number,
  wishOf: (card: number) => { readonly column: number; readonly row: number },
): number[] {
  const cells = Array.from({ length: rows * columns }, () => FREE)
  const distance = (card: number, cell: number) => {
    const { column, row } = wishOf(card)
    return Math.abs(column - (cell % columns)) + Math.abs(row - Math.floor(cell / columns))
  }
  const pairs = cards.flatMap((card) => cells.map((_, cell) => ({ card, cell, far: distance(card, cell) })))
  const isSeated = new Set<number>()
  for (const { card, cell } of pairs.toSorted((a, b) => a.far - b.far)) {
    if (isSeated.has(card) || cells[cell] !== FREE) continue
    cells[cell] = card
    isSeated.add(card)
  }
  return cells
}

/** Which of at most so many rows or columns each value lies in: the widest gaps part them. */
function ranksOf(values: readonly number[], most: number, least: number): number[] {
  const sorted = [...new Set(values)].toSorted((a, b) => a - b)
  const gaps = sorted.slice(1).map((value, i) => ({ value, gap: value - sorted[i]! }))
  const cuts = gaps
    .filter(({ gap }) => gap > least)
    .toSorted((a, b) => b.gap - a.gap)
    .slice(0, most - 1)
    .map(({ value }) => value)
  return values.map((value) => cuts.filter((cut) => cut <= value).length)
}

/** The first row of each shelf: below a wide gap that no group bridges, and at most so many rows after the last one. */
function shelfStarts({ cards }: GridBoard, { rows, blocks }: Shape, rowAt: readonly number[]): number[] {
  const last = Math.max(0, ...rowAt)
  const edges = Array.from({ length: last + 1 }, (_, row) => {
    const held = cards.filter((_card, i) => rowAt[i] === row)
    return {
      top: Math.min(...held.map(({ at, height }) => at.y - height / 2)),
      bottom: Math.max(...held.map(({ at, height }) => at.y + height / 2)),
    }
  })
  const isBridged = (row: number) =>
    blocks.some(
      ({ cards: held }) =>
        held.some((card) => rowAt[card]! < row) && held.some((card) => rowAt[card]! >= row),
    )
  const gapAbove = (row: number) => edges[row]!.top - edges[row - 1]!.bottom

  const starts = [0]
  while (starts.at(-1)! + rows <= last || starts.length === 1) {
    const start = starts.at(-1)!
    const next = Array.from({ length: rows }, (_, i) => start + i + 1).filter((row) => row <= last)
    const open = next.filter((row) => !isBridged(row) && gapAbove(row) > SHELF_GAP)
    const widest = open.toSorted((a, b) => gapAbove(b) - gapAbove(a))[0]
    const following = widest ?? (start + rows <= last ? start + rows : undefined)
    if (following === undefined) break
    starts.push(following)
  }
  return starts
}
