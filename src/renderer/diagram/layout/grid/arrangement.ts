import { isHorizontalSide } from '#renderer/geometry/sides.ts'

import { WAY_LENGTH, wayDrafter } from './draftedWays.ts'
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

/** Lines that share a lane, or turn in it, cross about every fourth time. */
const MEETING = 0.25
/** How far outside the grid the cards beside it stand. */
const BESIDE = 300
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
  const { cards, beside, lines, flow } = board
  const { columns, rows } = grid
  const pitch = pitchOf(board)
  const columnAt = (column: number) => column * pitch.width
  const rowMiddles = [0]
  for (let row = 1; row <= rows; row++)
    rowMiddles[row] = rowMiddles[row - 1]! + pitch.height + grid.gapAbove(row)
  const rowAt = (row: number) => (row < 0 ? -pitch.height - grid.gapAbove(0) : rowMiddles[row]!)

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
  const againstFlow = flow.isAsked ? COSTS.againstAskedFlow : COSTS.againstFlow

  const order = [...seats.order]
  const cells = seats.cells.map((held) => [...held])
  const [x, y] = [new Float64Array(count), new Float64Array(count)]
  const [columnOf, rowOf] = [new Int32Array(count), new Int32Array(count)]
  const holder = new Int32Array(columns * rows)
  let blocks = grid.blocksIn(order)
  let lastRow = 0

  const draft = wayDrafter({ columns, rows, holder, columnAt, rowAt }, { columnOf, rowOf, x, y })
  /** The drafted way of each line: its points, how many they are, what it costs, and its bounds. */
  let ways = new Float64Array(lines.length * WAY_LENGTH)
  let counts = new Int32Array(lines.length)
  let costs = new Float64Array(lines.length)
  let [ways2, counts2, costs2] = [ways.slice(), counts.slice(), costs.slice()]
  const lowX = new Float64Array(lines.length)
  const highX = new Float64Array(lines.length)
  const lowY = new Float64Array(lines.length)
  const highY = new Float64Array(lines.length)
  const changed: number[] = []
  const isChanged = new Uint8Array(lines.length)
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
    x[card] = columnAt(atColumn)
    y[card] = rowAt(atRow)
  }

  /** Beside the grid a card stands at the middle of its partners. */
  function standBeside(card: number): void {
    const partners = partnersOf[card]!
    let [sumX, sumY, sumRow] = [0, 0, 0]
    for (const partner of partners) {
      sumX += x[partner]!
      sumY += y[partner]!
      sumRow += rowOf[partner]!
    }
    const share = 1 / (partners.length || 1)
    const { side } = beside[card - cards.length]!
    x[card] = side === 'left' ? -BESIDE : side === 'right' ? columnAt(columns - 1) + BESIDE : sumX * share
    y[card] = side === 'top' ? -BESIDE : side === 'bottom' ? rowAt(lastRow) + BESIDE : sumY * share
    columnOf[card] =
      side === 'left' ? -1 : side === 'right' ? columns : Math.round((sumX * share) / pitch.width)
    rowOf[card] = side === 'top' ? -1 : side === 'bottom' ? lastRow + 1 : Math.round(sumRow * share)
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

  /** Drafts the lines anew for which it is asked, and answers what that adds to the cost. */
  function redraftWhere(isAsked: (line: number) => boolean): number {
    changed.length = 0
    for (let line = 0; line < lines.length; line++) {
      if (!isAsked(line) || !redraft(line)) continue
      changed.push(line)
      isChanged[line] = 1
    }
    const before = changedCost()
    for (const line of changed) keepDraft(line)
    const added = changedCost() - before
    for (const line of changed) isChanged[line] = 0
    return added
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

  /** Into the second set, so that both ways can be compared. */
  function redraft(line: number): boolean {
    const [source, target] = [from[line]!, to[line]!]
    const way = draft(source, target)
    const isInside = source < cards.length && target < cards.length
    const ahead = flow.axis === 'x' ? x[target]! - x[source]! : y[target]! - y[source]!
    // Who chose a way for the lines means all of them.
    const isAgainst = ahead < 0 || (flow.isAsked && ahead === 0)
    costs2[line] = way.cost + (isInside && isAgainst ? againstFlow : 0)
    counts2[line] = way.count
    let isSame = costs2[line] === costs[line] && way.count === counts[line]
    const at = line * WAY_LENGTH
    for (let i = 0; i < 2 * way.count; i++) {
      ways2[at + i] = way.points[i]!
      isSame &&= ways[at + i] === way.points[i]
    }
    return !isSame
  }

  /** Exchanges both sets for the line; a second time takes that back. */
  function keepDraft(line: number): void {
    ;[costs[line], costs2[line]] = [costs2[line]!, costs[line]!]
    ;[counts[line], counts2[line]] = [counts2[line]!, counts[line]!]
    const at = line * WAY_LENGTH
    let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
    for (let i = at; i < at + WAY_LENGTH; i++) {
      const held = ways[i]!
      const next = ways2[i]!
      ways[i] = next
      ways2[i] = held
      if (i >= at + 2 * counts[line]!) continue
      if ((i & 1) === 0) {
        if (next < left) left = next
        if (next > right) right = next
      } else {
        if (next < top) top = next
        if (next > bottom) bottom = next
      }
    }
    lowX[line] = left
    highX[line] = right
    lowY[line] = top
    highY[line] = bottom
  }

  /** Lines that meet in a lane cross there at times. */
  function crossings(one: number, other: number): number {
    let found = 0
    const endA = one * WAY_LENGTH + 2 * counts[one]! - 2
    const startB = other * WAY_LENGTH
    const endB = startB + 2 * counts[other]! - 2
    for (let i = one * WAY_LENGTH; i < endA; i += 2) {
      const x1 = ways[i]!
      const y1 = ways[i + 1]!
      const x2 = ways[i + 2]!
      const y2 = ways[i + 3]!
      for (let j = startB; j < endB; j += 2) {
        const x3 = ways[j]!
        const y3 = ways[j + 1]!
        const x4 = ways[j + 2]!
        const y4 = ways[j + 3]!
        if ((y1 === y2) !== (y3 === y4)) {
          const acrossX = y1 === y2 ? (x1 - x3) * (x2 - x3) : (x3 - x1) * (x4 - x1)
          const acrossY = y1 === y2 ? (y3 - y1) * (y4 - y1) : (y1 - y3) * (y2 - y3)
          if (acrossX > 0 || acrossY > 0) continue
          if (acrossX < 0 && acrossY < 0) found += 1
          else if (acrossX < 0 || acrossY < 0) found += MEETING
        } else if (y1 === y2) {
          if (y1 === y3 && Math.max(x1, x2) > Math.min(x3, x4) && Math.max(x3, x4) > Math.min(x1, x2))
            found += MEETING
        } else if (x1 === x3 && Math.max(y1, y2) > Math.min(y3, y4) && Math.max(y3, y4) > Math.min(y1, y2)) {
          found += MEETING
        }
      }
    }
    return found
  }

  /** Of the changed lines, with all that they cross. */
  function changedCost(): number {
    let cost = 0
    for (const line of changed) {
      cost += costs[line]!
      const left = lowX[line]!
      const right = highX[line]!
      const top = lowY[line]!
      const bottom = highY[line]!
      for (let other = 0; other < lines.length; other++) {
        if (isChanged[other] && other <= line) continue
        if (right < lowX[other]! || highX[other]! < left || bottom < lowY[other]! || highY[other]! < top)
          continue
        cost += crossings(line, other) * COSTS.crossing
      }
    }
    return cost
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
        const apart = Math.abs(isRow ? x[one]! - x[other]! : y[one]! - y[other]!)
        const needed = (isRow ? width + second.width : height + second.height) / 2 + GAP_BESIDE
        if (apart < needed) cost += COSTS.samePlaceBeside
      }
    }
    return cost
  }

  const cornerCost = (card: number) => (card === FREE ? 0 : (x[card]! + y[card]!) * COSTS.fromCorner)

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
    for (const line of changed) keepDraft(line)
    total = last.total
  }

  function lanes() {
    const legs = counts.reduce<{ isLevel: boolean; at: number; from: number; to: number }[]>(
      (found, points, line) => {
        for (let i = line * WAY_LENGTH; i < line * WAY_LENGTH + 2 * points - 2; i += 2) {
          const [x1, y1, x2, y2] = [ways[i]!, ways[i + 1]!, ways[i + 2]!, ways[i + 3]!]
          const isLevel = y1 === y2
          const [a, b] = isLevel ? [x1, x2] : [y1, y2]
          found.push({ isLevel, at: isLevel ? y1 : x1, from: Math.min(a, b), to: Math.max(a, b) })
        }
        return found
      },
      [],
    )
    const most = (isLevel: boolean, after: number, before: number) => {
      const inLane = legs.filter((leg) => leg.isLevel === isLevel && leg.at > before && leg.at < after)
      return Math.max(
        0,
        ...inLane.map(
          ({ from: start }) => inLane.filter((leg) => leg.from <= start && leg.to > start).length,
        ),
      )
    }
    return {
      columns: Array.from({ length: columns }, (_, column) =>
        most(false, columnAt(column), columnAt(column - 1)),
      ),
      rows: Array.from({ length: rows }, (_, row) => most(true, rowAt(row), rowAt(row - 1))),
    }
  }

  sitDown()
  total = placesCost() + redraftWhere(() => true)
  return { grid, order, cells, columnOf, rowOf, cost: () => total, lanes, swap, swapBlocks, undo }
}
