/*
 * Turns a shape into starting seats: cards fill their block's cells in sequence with FREE after
 * them, and the grid works out anew, for each order of blocks it is given, which board cells every
 * block covers.
 */
import { type CellGrid, FREE, type Seats } from './arrangement.ts'
import { type Block, type Shape, SHELF_GAP, shelvesOf } from './gridShapes.ts'

/** The groups on shelves and one card after another, wherever they stand now. */
export function shelvedSeats(shape: Shape): Seats {
  const { blocks, rows, columns: width } = shape
  return {
    grid: shelvedGrid(shape),
    order: shelvesOf(blocks, width).flatMap((shelf) => shelf.map((block) => blocks.indexOf(block))),
    cells: blocks.map(({ cards, columns }) =>
      Array.from({ length: rows * columns }, (_, cell) => cards[cell] ?? FREE),
    ),
  }
}

/** The blocks side by side on shelves, as far as these reach. */
function shelvedGrid({ rows, columns, shelves, blocks, scale }: Shape): CellGrid {
  // Numbers run row by row across the whole board: with 10 columns, cell 3 of a block 2 wide at
  // column 3, row 2 is 34.
  const cellsFrom = ({ columns: width }: Block, column: number, row: number) =>
    Array.from(
      { length: rows * width },
      (_, cell) => (row + Math.floor(cell / width)) * columns + column + (cell % width),
    )
  // Rows suffice even for an order that puts each block on its own shelf.
  return {
    columns,
    rows: rows * blocks.length,
    leastRows: rows * shelves,
    scale,
    isStanding: false,
    gapAbove: (row) => (row % rows === 0 ? SHELF_GAP : 0),
    blocksIn(order) {
      const cells: number[][] = []
      let [column, row] = [0, 0]
      for (const i of order) {
        const block = blocks[i]!
        // Earlier shelves are never filled up later, so some orders take more than the shape's
        // shelves.
        if (column + block.columns > columns) [column, row] = [0, row + rows]
        cells[i] = cellsFrom(block, column, row)
        column += block.columns
      }
      return cells
    },
  }
}
