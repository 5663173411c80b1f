import { COSTS } from './gridCosts.ts'

/** The cells of a board, as its lines see them. */
export interface Ground {
  readonly columns: number
  readonly rows: number
  /** For each cell, row by row, the card in it, or -1. */
  readonly holder: Int32Array
  /** The middles of columns and rows. */
  readonly columnAt: (column: number) => number
  readonly rowAt: (row: number) => number
}

/** Where cards stand: by their index, also beside the grid. */
export interface Standing {
  readonly columnOf: Int32Array
  readonly rowOf: Int32Array
  readonly x: Float64Array
  readonly y: Float64Array
}

/** A way has at most so many points, each with x and y. */
const MOST_POINTS = 5
export const WAY_LENGTH = 2 * MOST_POINTS

export interface DraftedWay {
  cost: number
  count: number
  readonly points: Float64Array
}

/**
 * Drafts how the router will lead lines: straight, or by the corner or lane that makes them shortest, around cards. The
 * answer is the same object each time, since a search asks for millions.
 */
export function wayDrafter(ground: Ground, { columnOf, rowOf, x, y }: Standing) {
  const { columns, rows, holder, columnAt, rowAt } = ground
  const best: DraftedWay = { cost: Infinity, count: 0, points: new Float64Array(WAY_LENGTH) }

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
  const columnLaneAt = (lane: number) => (columnAt(lane - 1) + columnAt(lane)) / 2
  const rowLaneAt = (lane: number) => (rowAt(lane - 1) + rowAt(lane)) / 2

  /** Where the line begins and ends. */
  let fromX = 0
  let fromY = 0
  let toX = 0
  let toY = 0

  /** Takes a way with one to three corners where it is the best so far. */
  function consider(corners: number, x1: number, y1: number, x2 = x1, y2 = y1, x3 = x2, y3 = y2): void {
    const length =
      Math.abs(x1 - fromX) +
      Math.abs(y1 - fromY) +
      Math.abs(x2 - x1) +
      Math.abs(y2 - y1) +
      Math.abs(x3 - x2) +
      Math.abs(y3 - y2) +
      Math.abs(toX - x3) +
      Math.abs(toY - y3)
    const cost = length + corners * COSTS.bend
    if (cost >= best.cost) return
    const { points } = best
    best.cost = cost
    best.count = corners + 2
    points[2] = x1
    points[3] = y1
    points[4] = x2
    points[5] = y2
    points[6] = x3
    points[7] = y3
    points[2 * corners + 2] = toX
    points[2 * corners + 3] = toY
  }

  return (source: number, target: number): DraftedWay => {
    const columnA = columnOf[source]!
    const rowA = rowOf[source]!
    const columnB = columnOf[target]!
    const rowB = rowOf[target]!
    const xA = x[source]!
    const yA = y[source]!
    const xB = x[target]!
    const yB = y[target]!
    fromX = xA
    fromY = yA
    toX = xB
    toY = yB
    best.cost = Infinity
    best.points[0] = xA
    best.points[1] = yA

    const isStraight =
      (xA === xB && isColumnFree(columnA, rowA, rowB)) || (yA === yB && isRowFree(rowA, columnA, columnB))
    if (isStraight) {
      best.cost = Math.abs(xB - xA) + Math.abs(yB - yA)
      best.count = 2
      best.points[2] = xB
      best.points[3] = yB
      return best
    }
    if (columnA !== columnB && rowA !== rowB) {
      if (isFree(columnB, rowA) && isRowFree(rowA, columnA, columnB) && isColumnFree(columnB, rowA, rowB)) {
        consider(1, xB, yA)
      }
      if (isFree(columnA, rowB) && isColumnFree(columnA, rowA, rowB) && isRowFree(rowB, columnA, columnB)) {
        consider(1, xA, yB)
      }
      if (best.cost < Infinity) return best
    }
    for (const lane of [columnA, columnA + 1, columnB, columnB + 1]) {
      const isOpen =
        isColumnLane(lane) && isRowFreeToLane(rowA, columnA, lane) && isRowFreeToLane(rowB, columnB, lane)
      if (isOpen) consider(2, columnLaneAt(lane), yA, columnLaneAt(lane), yB)
    }
    for (const lane of [rowA, rowA + 1, rowB, rowB + 1]) {
      const isOpen =
        isRowLane(lane) && isColumnFreeToLane(columnA, rowA, lane) && isColumnFreeToLane(columnB, rowB, lane)
      if (isOpen) consider(2, xA, rowLaneAt(lane), xB, rowLaneAt(lane))
    }
    // A third bend cannot make up for what it costs.
    if (best.cost <= Math.abs(xB - xA) + Math.abs(yB - yA) + 3 * COSTS.bend) return best
    for (const lane of [columnA, columnA + 1]) {
      for (const across of [rowB, rowB + 1]) {
        const isOpen = isColumnLane(lane) && isRowLane(across) && isColumnFreeToLane(columnB, rowB, across)
        if (!isOpen) continue
        consider(3, columnLaneAt(lane), yA, columnLaneAt(lane), rowLaneAt(across), xB, rowLaneAt(across))
      }
    }
    for (const lane of [columnB, columnB + 1]) {
      for (const across of [rowA, rowA + 1]) {
        const isOpen = isColumnLane(lane) && isRowLane(across) && isColumnFreeToLane(columnA, rowA, across)
        if (!isOpen) continue
        consider(3, xA, rowLaneAt(across), columnLaneAt(lane), rowLaneAt(across), columnLaneAt(lane), yB)
      }
    }
    if (best.cost < Infinity) return best
    consider(1, xB, yA)
    best.cost += 3 * COSTS.bend + COSTS.inTheWay
    return best
  }
}
