import type { Translate } from '#shared/words/interpolate.ts'

import type { MatrixPlace } from './matrixKeys.ts'
import type { CellOf, IsAbsent } from './matrixRecords.ts'
import type { DrawnColumn, ShownRow } from './matrixShape.ts'

export interface MatrixReading {
  readonly rows: readonly ShownRow[]
  readonly columns: readonly DrawnColumn[]
  readonly cellOf: CellOf
  readonly absent?: IsAbsent | undefined
  readonly t: Translate
}

/** What the line says of the place under the pointer. */
export function pointerLine(place: MatrixPlace, matrix: MatrixReading): string {
  const row = matrix.rows[place.row]
  return crossingLine(place, matrix) ?? row?.label ?? matrix.columns[place.column]?.label ?? ''
}

/** What the line says of the place with the focus. */
export function focusLine(place: MatrixPlace, matrix: MatrixReading): string {
  return crossingLine(place, matrix) ?? matrix.rows[place.row]?.label ?? ''
}

function crossingLine(
  { row: at, column: over }: MatrixPlace,
  { rows, columns, cellOf, absent, t }: MatrixReading,
) {
  const row = rows[at]
  const column = columns[over]
  if (!row || column?.kind !== 'column' || absent?.(row.id, column.id)) return undefined
  return `${row.label} × ${column.label}: ${cellOf(row.id, column.id)?.meaning ?? t('kit.matrix.empty')}.`
}
