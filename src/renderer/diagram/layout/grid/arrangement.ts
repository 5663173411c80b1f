import { isHorizontalSide } from '#renderer/geometry/sides.ts'

import { draftedLines } from './draftedLines.ts'
import { laneBefore, placeOf } from './draftedWays.ts'
import type { GridBoard } from './gridBoard.ts'
import { COSTS } from './gridCosts.ts'
import { pitchOf } from './gridShapes.ts'

/** The cells for the cards of a board. Those of a group, or of the cards in none, are a block. */
export interface CellGrid {
  readonly columns: number
  readonly rows: number
  /** How many of the rows it takes at best. */
  readonly leastRows: number
  /** How many times the board is then larger than a screen. */
  readonly scale: number
  /** Whether the cards stand in it now; they then keep their distances where they can. */
  readonly isStanding: boolean
  /** More than between other rows. */
  gapAbove(row: number): number
  /** The cells of each block, by their number in the grid, where the blocks follow each other in this order. */
  blocksIn(order: readonly number[]): readonly (readonly number[])[]
}

/** Which card stands in which cell. */
export interface Seats {
  readonly grid: CellGrid
  /** Indexes of the blocks that can change their places. */
  readonly order: readonly number[]
  /** For each block what its cells hold: the index of a card, or `FREE`. */
  readonly cells: readonly (readonly number[])[]
}

export const FREE = -1

/** Cards on one side take so much more than their size. */
const GAP_BESIDE = 22

export interface Arrangement {
  readonly grid: CellGrid
  readonly order: number[]
  readonly cells: number[][]
  /** For each card its column and row in the whole grid. */
  readonly columnOf: Int32Array
  readonly rowOf: Int32Array
  cost(): number
  /** How many lines share each lane at most, by the column or row after it. */
  lanes(): { readonly columns: readonly number[]; readonly rows: readonly number[] }
  /** Exchanges what two cells of a block hold, and answers what that adds to the cost. */
  swap(block: number, one: number, other: number): number
  /** The same for two blocks on the shelves. */
  swapBlocks(one: number, other: number): number
  /** Takes the last exchange back. */
  undo(): void
}

/** A board whose cards can change their seats, and what it costs as it is. Written for speed: a search asks it often. */
export function arrangementOf(board: GridBoard, { grid, ...seats }: Seats): Arrangement {
  const { cards, beside, lines } = board
  const { columns, rows } = grid
  const pitch = pitchOf(board)
  const xs = lanesAt(columns, () => pitch.width)
  const ys = lanesAt(rows, (row) => pitch.height + grid.gapAbove(row))

  const indexes = new Map([...cards, ...beside].map(({ id }, i) => [id, i]))
  const count = cards.length + beside.length
  const from = Int32Array.from(lines, ({ source }) => indexes.get(source)!)
  const to = Int32Array.from(lines, ({ target }) => indexes.get(target)!)
  const linesOf = Array.from({ length: count }, (_, card) =>
    [...lines.keys()].filter((line) => from[line] === card || to[line] === card),
  )
  const others = linesOf.map((held, card) =>
    held.map((line) => (from[line] === card ? to[line]! : from[line]!)),
  )
  const partnersOf = others.map((held) => held.filter((other) => other < cards.length))
  const besideOf = others.map((held) => [...new Set(held.filter((other) => other >= cards.length))])

  const order = [...seats.order]
  const cells = seats.cells.map((held) => [...held])
  const [columnOf, rowOf] = [new Int32Array(count), new Int32Array(count)]
  const holder = new Int32Array(columns * rows)
  let blocks = grid.blocksIn(order)
  let lastRow = 0

  const ground = { columns, rows, holder, xs, ys }
  const { redraftWhere, takeBack, lanes } = draftedLines(board, { from, to }, ground, { columnOf, rowOf })
  let total = 0
  let last = { block: 0, one: 0, other: 0, total: 0 }
  const ALL_BLOCKS = -1

  function sit(block: number, cell: number): void {
    const at = blocks[block]![cell]!
    const card = cells[block]![cell]!
    holder[at] = card
    if (card === FREE) return
    const atColumn = at % columns
    const atRow = (at - atColumn) / columns
    columnOf[card] = atColumn
    rowOf[card] = atRow
  }

  /** Beside the grid a card stands at the middle of its partners. */
  function standBeside(card: number): void {
    const partners = partnersOf[card]!
    let [columnSum, rowSum] = [0, 0]
    for (const partner of partners) {
      columnSum += columnOf[partner]!
      rowSum += rowOf[partner]!
    }
    const share = 1 / (partners.length || 1)
    const { side } = beside[card - cards.length]!
    columnOf[card] = side === 'left' ? -1 : side === 'right' ? columns : Math.round(columnSum * share)
    rowOf[card] = side === 'top' ? -1 : side === 'bottom' ? lastRow + 1 : Math.round(rowSum * share)
  }

  /** Sets the blocks in their order, and every card in its cell. */
  function sitDown(): void {
    holder.fill(FREE)
    blocks = grid.blocksIn(order)
    lastRow = 0
    blocks.forEach((held, block) => {
      for (let cell = 0; cell < held.length; cell++) sit(block, cell)
      lastRow = Math.max(lastRow, Math.floor(held.at(-1)! / columns))
    })
    for (let card = cards.length; card < count; card++) standBeside(card)
  }

  function placesCost(): number {
    const scale = grid.scale * Math.max(1, (lastRow + 1) / grid.leastRows)
    let cost = besideCost() + scale * COSTS.scale * cards.length
    for (let card = 0; card < cards.length; card++) cost += cornerCost(card)
    return cost
  }

  function swapBlocks(one: number, other: number): number {
    last = { block: ALL_BLOCKS, one, other, total }
    const before = placesCost()
    ;[order[one], order[other]] = [order[other]!, order[one]!]
    sitDown()
    const added = placesCost() - before + redraftWhere(() => true)
    total += added
    return added
  }

  function besideCost(): number {
    let cost = 0
    for (let one = cards.length; one < count; one++) {
      const { side, width, height } = beside[one - cards.length]!
      if (partnersOf[one]!.length === 0) continue
      for (let other = one + 1; other < count; other++) {
        const second = beside[other - cards.length]!
        if (second.side !== side || partnersOf[other]!.length === 0) continue
        const isRow = isHorizontalSide(side)
        const apart = Math.abs(isRow ? xAt(one) - xAt(other) : yAt(one) - yAt(other))
        const needed = (isRow ? width + second.width : height + second.height) / 2 + GAP_BESIDE
        if (apart < needed) cost += COSTS.samePlaceBeside
      }
    }
    return cost
  }

  const xAt = (card: number) => xs[placeOf(columnOf[card]!)]!
  const yAt = (card: number) => ys[placeOf(rowOf[card]!)]!
  const cornerCost = (card: number) => (card === FREE ? 0 : (xAt(card) + yAt(card)) * COSTS.fromCorner)

  /** Whether a line may lead by the cell. */
  function comesBy(line: number, cell: number): boolean {
    const column = cell % columns
    const row = (cell - column) / columns
    const [a, b] = [from[line]!, to[line]!]
    const [columnA, columnB, rowA, rowB] = [columnOf[a]!, columnOf[b]!, rowOf[a]!, rowOf[b]!]
    return (
      column >= Math.min(columnA, columnB) &&
      column <= Math.max(columnA, columnB) &&
      row >= Math.min(rowA, rowB) &&
      row <= Math.max(rowA, rowB)
    )
  }

  function exchange(block: number, one: number, other: number): void {
    const held = cells[block]!
    ;[held[one], held[other]] = [held[other]!, held[one]!]
    sit(block, one)
    sit(block, other)
    for (const cell of [one, other]) {
      const card = held[cell]!
      if (card !== FREE) for (const follower of besideOf[card]!) standBeside(follower)
    }
  }

  function swap(block: number, one: number, other: number): number {
    const [first, second] = [cells[block]![one]!, cells[block]![other]!]
    last = { block, one, other, total }
    const followers =
      (first === FREE ? 0 : besideOf[first]!.length) + (second === FREE ? 0 : besideOf[second]!.length)
    const before = cornerCost(first) + cornerCost(second) + (followers > 0 ? besideCost() : 0)
    exchange(block, one, other)
    const after = cornerCost(first) + cornerCost(second) + (followers > 0 ? besideCost() : 0)

    const [cellA, cellB] = [blocks[block]![one]!, blocks[block]![other]!]
    const mayChange = (line: number) =>
      comesBy(line, cellA) || comesBy(line, cellB) || isOf(line, first, second)
    const added = after - before + redraftWhere(mayChange)
    total += added
    return added
  }

  /** Whether the line ends at one of the cards, or at what stands beside the grid for them. */
  function isOf(line: number, one: number, other: number): boolean {
    const [a, b] = [from[line]!, to[line]!]
    if (a === one || a === other || b === one || b === other) return true
    const outside = a >= cards.length ? a : b >= cards.length ? b : -1
    return outside >= 0 && (partnersOf[outside]!.includes(one) || partnersOf[outside]!.includes(other))
  }

  function undo(): void {
    const { block, one, other } = last
    if (block === ALL_BLOCKS) {
      ;[order[one], order[other]] = [order[other]!, order[one]!]
      sitDown()
    } else exchange(block, one, other)
    takeBack()
    total = last.total
  }

  sitDown()
  total = placesCost() + redraftWhere(() => true)
  return { grid, order, cells, columnOf, rowOf, cost: () => total, lanes, swap, swapBlocks, undo }
}

/** Where the columns and the lanes between them lie, with one more to either side; the same for rows. */
function lanesAt(count: number, distanceBefore: (line: number) => number): Float64Array {
  const places = new Float64Array(placeOf(count) + 1)
  places[0] = -distanceBefore(0)
  for (let line = 0; line <= count; line++) {
    const before = places[placeOf(line - 1)]!
    places[placeOf(line)] = before + distanceBefore(line)
    places[laneBefore(line)] = before + distanceBefore(line) / 2
  }
  return places
}
