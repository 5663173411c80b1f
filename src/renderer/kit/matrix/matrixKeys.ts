/** A place in the grid as it shows. The column heads are row -1, the row names column -1. */
export interface MatrixPlace {
  readonly row: number
  readonly column: number
}

export interface MatrixSize {
  readonly rows: number
  readonly columns: number
}

/** The nearest place that is there. The corner is none while anything else is. */
export function placeWithin({ row, column }: MatrixPlace, { rows, columns }: MatrixSize): MatrixPlace {
  const within = { row: clamped(row, rows), column: clamped(column, columns) }
  if (within.row >= 0 || within.column >= 0) return within
  return columns > 0 ? { row: -1, column: 0 } : { row: Math.min(0, rows - 1), column: -1 }
}

const clamped = (index: number, count: number) => Math.max(-1, Math.min(index, count - 1))

/** Where a key moves the focus, or nothing for a key that moves nothing. The corner is never reached. */
export function placeByKey(
  key: string,
  from: MatrixPlace,
  size: MatrixSize,
  far: boolean,
): MatrixPlace | undefined {
  const to = reached(key, from, size, far)
  if (!to) return undefined
  const within = { row: clamped(to.row, size.rows), column: clamped(to.column, size.columns) }
  return within.row < 0 && within.column < 0 ? from : within
}

function reached(key: string, { row, column }: MatrixPlace, { rows, columns }: MatrixSize, far: boolean) {
  if (key === 'ArrowDown') return { row: row + 1, column }
  if (key === 'ArrowUp') return { row: row - 1, column }
  if (key === 'ArrowRight') return { row, column: column + 1 }
  if (key === 'ArrowLeft') return { row, column: column - 1 }
  if (key === 'Home') return { row: far ? 0 : row, column: 0 }
  if (key === 'End') return { row: far ? rows - 1 : row, column: columns - 1 }
  return undefined
}
