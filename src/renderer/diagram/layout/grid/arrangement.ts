import { isHorizontalSide } from '#renderer/geometry/sides.ts'

import type { GridBoard } from './gridBoard.ts'
import { COSTS } from './gridCosts.ts'
import { pitchOf, type Shape, SHELF_GAP } from './gridShapes.ts'

/** Which card stands in which cell. */
export interface Seats {
  /** Indexes of the shape's blocks, as they follow each other on the shelves. */
  readonly order: readonly number[]
  /** For each block its cells, row by row: the index of a card, or `FREE`. */
  readonly cells: readonly (readonly number[])[]
}

export const FREE = -1

/** How far outside the grid the cards beside it stand. */
const BESIDE = 300
/** Cards on one side take so much more than their size. */
const GAP_BESIDE = 22

export interface Arrangement {
  readonly order: number[]
  readonly cells: number[][]
  /** For each card its column and row in the whole grid. */
  readonly columnOf: Int32Array
  readonly rowOf: Int32Array
  cost(): number
  /** Exchanges what two cells of a block hold, and answers what that adds to the cost. */
  swap(block: number, one: number, other: number): number
  /** Must follow every other change of the seats. */
  settle(): void
}

/** A board whose cards can change their seats, and what it costs as it is. Written for speed: a search asks it often. */
export function arrangementOf(board: GridBoard, shape: Shape, seats: Seats): Arrangement {
  const { cards, beside, lines, flow } = board
  const { rows, blocks } = shape
  const pitch = pitchOf(board)
  const shelfHeight = rows * pitch.height + SHELF_GAP
  const mostRows = rows * blocks.length
  const indexes = new Map([...cards, ...beside].map(({ id }, i) => [id, i]))
  const count = cards.length + beside.length
  const from = Int32Array.from(lines, ({ source }) => indexes.get(source)!)
  const to = Int32Array.from(lines, ({ target }) => indexes.get(target)!)
  const linesOf = Array.from({ length: count }, (_, card) =>
    [...lines.keys()].filter((line) => from[line] === card || to[line] === card),
  )
  const partnersOf = linesOf.map((held, card) =>
    held.map((line) => (from[line] === card ? to[line]! : from[line]!)).filter((other) => other < cards.length),
  )
  const besideOf = cards.map((_, card) => [
    ...new Set(linesOf[card]!.map((line) => (from[line] === card ? to[line]! : from[line]!))),
  ].filter((other) => other >= cards.length))
  const againstFlow = flow.isAsked ? COSTS.againstAskedFlow : COSTS.againstFlow

  const order = [...seats.order]
  const cells = seats.cells.map((held) => [...held])
  const [x, y] = [new Float64Array(count), new Float64Array(count)]
  const [columnOf, rowOf] = [new Int32Array(count), new Int32Array(count)]
  const blockOf = new Int32Array(count).fill(-1)
  blocks.forEach((block, i) => {
    if (block.group !== undefined) for (const card of block.cards) blockOf[card] = i
  })
  /** For each cell of the grid the card in it, and the group that it belongs to. */
  const holder = new Int32Array(shape.columns * mostRows)
  const owner = new Int32Array(shape.columns * mostRows)
  const starts = blocks.map(() => ({ column: 0, row: 0 }))
  const isMoved = new Uint8Array(lines.length)
  let shelves = 1

  function sit(block: number, cell: number): void {
    const { columns } = blocks[block]!
    const { column, row } = starts[block]!
    const [atColumn, atRow] = [column + (cell % columns), row + Math.floor(cell / columns)]
    const card = cells[block]![cell]!
    holder[atRow * shape.columns + atColumn] = card
    if (card === FREE) return
    columnOf[card] = atColumn
    rowOf[card] = atRow
    x[card] = atColumn * pitch.width
    y[card] = atRow * pitch.height + Math.floor(atRow / rows) * SHELF_GAP
  }

  /** Beside the grid a card stands at the middle of its partners. */
  function standBeside(card: number): void {
    const partners = partnersOf[card]!
    let [sumX, sumY] = [0, 0]
    for (const partner of partners) {
      sumX += x[partner]!
      sumY += y[partner]!
    }
    const [meanX, meanY] = [sumX / (partners.length || 1), sumY / (partners.length || 1)]
    const { side } = beside[card - cards.length]!
    const [width, height] = [(shape.columns - 1) * pitch.width, shelves * shelfHeight]
    x[card] = side === 'left' ? -BESIDE : side === 'right' ? width + BESIDE : meanX
    y[card] = side === 'top' ? -BESIDE : side === 'bottom' ? height + BESIDE : meanY
    columnOf[card] = side === 'left' ? -1 : side === 'right' ? shape.columns : Math.round(meanX / pitch.width)
    const nearest = partners.find((partner) => y[partner] === meanY) ?? partners[0]
    rowOf[card] = side === 'top' ? -1 : side === 'bottom' ? shelves * rows : (rowOf[nearest ?? -1] ?? 0)
  }

  function settle(): void {
    holder.fill(FREE)
    owner.fill(-1)
    let [column, shelf] = [0, 0]
    for (const block of order) {
      const { columns, group } = blocks[block]!
      if (column + columns > shape.columns) [column, shelf] = [0, shelf + 1]
      starts[block] = { column, row: shelf * rows }
      for (let cell = 0; cell < cells[block]!.length; cell++) {
        sit(block, cell)
        const at = (shelf * rows + Math.floor(cell / columns)) * shape.columns + column + (cell % columns)
        if (group !== undefined) owner[at] = block
      }
      column += columns
    }
    shelves = shelf + 1
    for (let card = cards.length; card < count; card++) standBeside(card)
  }

  function isFree(column: number, row: number, line: number): boolean {
    if (column < 0 || column >= shape.columns || row < 0 || row >= mostRows) return true
    const at = row * shape.columns + column
    const group = owner[at]!
    return holder[at] === FREE && (group < 0 || group === blockOf[from[line]!] || group === blockOf[to[line]!])
  }

  /** How many cells a line can pass from a card on, at most to the column or row where the other one stands. */
  function reach(line: number, column: number, row: number, stepX: number, stepY: number, most: number): number {
    let passed = 0
    while (passed < most && isFree(column + (passed + 1) * stepX, row + (passed + 1) * stepY, line)) passed++
    return passed
  }

  /** The bends that a line will need, and what stands in its way. */
  function wayOf(line: number): number {
    const [a, b] = [from[line]!, to[line]!]
    const [columnA, rowA, columnB, rowB] = [columnOf[a]!, rowOf[a]!, columnOf[b]!, rowOf[b]!]
    const [stepX, stepY] = [Math.sign(columnB - columnA), Math.sign(rowB - rowA)]
    const [wide, high] = [Math.abs(columnB - columnA), Math.abs(rowB - rowA)]
    if (x[a] === x[b]) {
      return reach(line, columnA, rowA, 0, stepY, high - 1) === high - 1 ? 0 : 2 * COSTS.bend + COSTS.inTheWay
    }
    if (y[a] === y[b]) {
      return reach(line, columnA, rowA, stepX, 0, wide - 1) === wide - 1 ? 0 : 2 * COSTS.bend + COSTS.inTheWay
    }
    const levelA = reach(line, columnA, rowA, stepX, 0, wide)
    const uprightB = reach(line, columnB, rowB, 0, -stepY, high)
    if (levelA === wide && uprightB === high) return COSTS.bend
    const uprightA = reach(line, columnA, rowA, 0, stepY, high)
    const levelB = reach(line, columnB, rowB, -stepX, 0, wide)
    if (uprightA === high && levelB === wide) return COSTS.bend
    return (levelA + levelB >= wide - 1 || uprightA + uprightB >= high - 1 ? 2 : 4) * COSTS.bend
  }

  function lineCost(line: number): number {
    const [a, b] = [from[line]!, to[line]!]
    const [dx, dy] = [x[b]! - x[a]!, y[b]! - y[a]!]
    const isAgainst = b < cards.length && a < cards.length && (flow.axis === 'x' ? dx : dy) < 0
    return Math.abs(dx) + Math.abs(dy) + wayOf(line) + (isAgainst ? againstFlow : 0)
  }

  function crosses(one: number, other: number): boolean {
    const [a, b, c, d] = [from[one]!, to[one]!, from[other]!, to[other]!]
    if (a === c || a === d || b === c || b === d) return false
    const turn = (p: number, q: number, r: number) =>
      (x[q]! - x[p]!) * (y[r]! - y[p]!) - (y[q]! - y[p]!) * (x[r]! - x[p]!)
    return turn(a, b, c) * turn(a, b, d) < 0 && turn(c, d, a) * turn(c, d, b) < 0
  }

  function besideCost(): number {
    let cost = 0
    for (let one = cards.length; one < count; one++) {
      const { side, width, height } = beside[one - cards.length]!
      const isRow = isHorizontalSide(side)
      for (let other = one + 1; other < count; other++) {
        const second = beside[other - cards.length]!
        if (second.side !== side || !partnersOf[one]!.length || !partnersOf[other]!.length) continue
        const apart = Math.abs(isRow ? x[one]! - x[other]! : y[one]! - y[other]!)
        const needed = (isRow ? width + second.width : height + second.height) / 2 + GAP_BESIDE
        if (apart < needed) cost += COSTS.samePlaceBeside
      }
    }
    return cost
  }

  function placesCost(): number {
    let cost = besideCost()
    for (let line = 0; line < lines.length; line++) cost += lineCost(line)
    for (let card = 0; card < cards.length; card++) cost += (x[card]! + y[card]!) * COSTS.fromCorner
    return cost
  }

  function crossingsOfMoved(): number {
    let crossings = 0
    for (let line = 0; line < lines.length; line++) {
      if (!isMoved[line]) continue
      for (let other = 0; other < lines.length; other++) {
        if ((!isMoved[other] || other > line) && crosses(line, other)) crossings++
      }
    }
    return crossings
  }

  function swap(block: number, one: number, other: number): number {
    const held = cells[block]!
    const moving = [held[one]!, held[other]!].filter((card) => card !== FREE)
    const following = moving.flatMap((card) => besideOf[card]!)
    isMoved.fill(0)
    for (const card of [...moving, ...following]) for (const line of linesOf[card]!) isMoved[line] = 1

    const before = placesCost() + crossingsOfMoved() * COSTS.crossing
    ;[held[one], held[other]] = [held[other]!, held[one]!]
    sit(block, one)
    sit(block, other)
    for (const card of following) standBeside(card)
    return placesCost() + crossingsOfMoved() * COSTS.crossing - before
  }

  function cost(): number {
    isMoved.fill(1)
    const scale = shape.scale * Math.max(1, shelves / shape.shelves)
    return placesCost() + crossingsOfMoved() * COSTS.crossing + scale * COSTS.scale * cards.length
  }

  settle()
  return { order, cells, columnOf, rowOf, cost, swap, settle }
}
