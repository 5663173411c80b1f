import { COSTS } from './gridCosts.ts'

/**
 * The places where lines can run: the columns of a board and the lanes between them, numbered from the left, by its rows
 * and the lanes between these. What stands beside the grid has a column or row of its own there.
 */
export interface Ground {
  readonly columns: number
  readonly rows: number
  /** For each cell, row by row, the card in it, or -1. */
  readonly holder: Int32Array
  /** Where each column, row and lane lies. */
  readonly xs: Float64Array
  readonly ys: Float64Array
}

/** Where cards stand: by their index, also beside the grid. */
export interface Standing {
  readonly columnOf: Int32Array
  readonly rowOf: Int32Array
}

/** The number of a column or row among all lanes, and that of the lane before it. */
export const placeOf = (line: number) => 2 * line + 2
export const laneBefore = (line: number) => 2 * line + 1

/** A way has at most so many points. */
export const MOST_POINTS = 5

export interface DraftedWay {
  cost: number
  count: number
  /** Each a place on the ground, counted row by row. */
  readonly places: Int32Array
}

/**
 * Drafts how the router will lead lines: straight, or by the corner or lane that makes them shortest, around cards. The
 * answer is the same object each time, since a search asks for millions.
 */
export function wayDrafter(ground: Ground, { columnOf, rowOf }: Standing) {
  const { columns, rows, holder, xs, ys } = ground
  const best: DraftedWay = { cost: Infinity, count: 0, places: new Int32Array(MOST_POINTS) }

  function isFree(column: number, row: number): boolean {
    if (column < 0 || column >= columns || row < 0 || row >= rows) return true
    return holder[row * columns + column]! < 0
  }
  function isRowFree(row: number, from: number, to: number): boolean {
    const end = Math.max(from, to)
    for (let column = Math.min(from, to) + 1; column < end; column++) {
      if (!isFree(column, row)) return false
    }
    return true
  }
  function isColumnFree(column: number, from: number, to: number): boolean {
    const end = Math.max(from, to)
    for (let row = Math.min(from, to) + 1; row < end; row++) {
      if (!isFree(column, row)) return false
    }
    return true
  }
  /** A lane has the number of the column or row after it; cards beside the grid have one only towards it. */
  const isColumnLane = (lane: number) => lane >= 0 && lane <= columns
  const isRowLane = (lane: number) => lane >= 0 && lane <= rows
  const isRowFreeToLane = (row: number, column: number, lane: number) =>
    lane > column ? isRowFree(row, column, lane) : isRowFree(row, lane - 1, column)
  const isColumnFreeToLane = (column: number, row: number, lane: number) =>
    lane > row ? isColumnFree(column, row, lane) : isColumnFree(column, lane - 1, row)

  /** Where the line begins and ends: its cells, and their places on the ground. */
  let columnA = 0
  let rowA = 0
  let columnB = 0
  let rowB = 0
  let fromX = 0
  let fromY = 0
  let toX = 0
  let toY = 0
  const placeAt = (x: number, y: number) => y * xs.length + x

  /** Takes a way with one to three corners where it is the best so far. */
  function consider(corners: number, x1: number, y1: number, x2 = x1, y2 = y1, x3 = x2, y3 = y2): void {
    const length =
      Math.abs(xs[x1]! - xs[fromX]!) +
      Math.abs(ys[y1]! - ys[fromY]!) +
      Math.abs(xs[x2]! - xs[x1]!) +
      Math.abs(ys[y2]! - ys[y1]!) +
      Math.abs(xs[x3]! - xs[x2]!) +
      Math.abs(ys[y3]! - ys[y2]!) +
      Math.abs(xs[toX]! - xs[x3]!) +
      Math.abs(ys[toY]! - ys[y3]!)
    const cost = length + corners * COSTS.bend
    if (cost >= best.cost) return
    const { places } = best
    best.cost = cost
    best.count = corners + 2
    places[1] = placeAt(x1, y1)
    places[2] = placeAt(x2, y2)
    places[3] = placeAt(x3, y3)
    places[corners + 1] = placeAt(toX, toY)
  }

  function byColumnLane(lane: number): void {
    const isOpen =
      isColumnLane(lane) && isRowFreeToLane(rowA, columnA, lane) && isRowFreeToLane(rowB, columnB, lane)
    if (isOpen) consider(2, laneBefore(lane), fromY, laneBefore(lane), toY)
  }
  function byRowLane(lane: number): void {
    const isOpen =
      isRowLane(lane) && isColumnFreeToLane(columnA, rowA, lane) && isColumnFreeToLane(columnB, rowB, lane)
    if (isOpen) consider(2, fromX, laneBefore(lane), toX, laneBefore(lane))
  }

  return (source: number, target: number): DraftedWay => {
    columnA = columnOf[source]!
    rowA = rowOf[source]!
    columnB = columnOf[target]!
    rowB = rowOf[target]!
    fromX = placeOf(columnA)
    fromY = placeOf(rowA)
    toX = placeOf(columnB)
    toY = placeOf(rowB)
    best.cost = Infinity
    best.places[0] = placeAt(fromX, fromY)

    const isStraight =
      (columnA === columnB && isColumnFree(columnA, rowA, rowB)) ||
      (rowA === rowB && isRowFree(rowA, columnA, columnB))
    if (isStraight) {
      best.cost = Math.abs(xs[toX]! - xs[fromX]!) + Math.abs(ys[toY]! - ys[fromY]!)
      best.count = 2
      best.places[1] = placeAt(toX, toY)
      return best
    }
    if (columnA !== columnB && rowA !== rowB) {
      if (isFree(columnB, rowA) && isRowFree(rowA, columnA, columnB) && isColumnFree(columnB, rowA, rowB)) {
        consider(1, toX, fromY)
      }
      if (isFree(columnA, rowB) && isColumnFree(columnA, rowA, rowB) && isRowFree(rowB, columnA, columnB)) {
        consider(1, fromX, toY)
      }
      if (best.cost < Infinity) return best
    }
    byColumnLane(columnA)
    byColumnLane(columnA + 1)
    byColumnLane(columnB)
    byColumnLane(columnB + 1)
    byRowLane(rowA)
    byRowLane(rowA + 1)
    byRowLane(rowB)
    byRowLane(rowB + 1)
    // A third bend cannot make up for what it costs.
    const direct = Math.abs(xs[toX]! - xs[fromX]!) + Math.abs(ys[toY]! - ys[fromY]!)
    if (best.cost <= direct + 3 * COSTS.bend) return best
    for (const lane of [columnA, columnA + 1]) {
      for (const across of [rowB, rowB + 1]) {
        const isOpen = isColumnLane(lane) && isRowLane(across) && isColumnFreeToLane(columnB, rowB, across)
        if (!isOpen) continue
        consider(3, laneBefore(lane), fromY, laneBefore(lane), laneBefore(across), toX, laneBefore(across))
      }
    }
    for (const lane of [columnB, columnB + 1]) {
      for (const across of [rowA, rowA + 1]) {
        const isOpen = isColumnLane(lane) && isRowLane(across) && isColumnFreeToLane(columnA, rowA, across)
        if (!isOpen) continue
        consider(3, fromX, laneBefore(across), laneBefore(lane), laneBefore(across), laneBefore(lane), toY)
      }
    }
    if (best.cost < Infinity) return best
    consider(1, toX, fromY)
    best.cost += 3 * COSTS.bend + COSTS.inTheWay
    return best
  }
}
