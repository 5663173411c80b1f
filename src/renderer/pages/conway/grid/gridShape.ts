import type { MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'
import type { ConwayMap } from '#renderer/model/organisation/conwayMap.ts'

import type { PairEnds } from '../pairId.ts'

/** The row of what nobody owns. */
export const NOBODY = ''

export type GridShape = ReturnType<typeof gridShape>

/** Each unit against those before it, so that every pair has one cell. Whoever owns nothing comes last, against all. */
export function gridShape({ groups }: Pick<ConwayMap, 'groups'>) {
  const units = groups.flatMap(({ unitId }) => unitId ?? [])
  const hasNobody = groups.some(({ unitId }) => unitId === undefined)
  const placeOf = new Map(units.map((unitId, place) => [unitId, place]))
  const reach = (row: string) => (row === NOBODY ? units.length : (placeOf.get(row) ?? 0))
  return {
    rows: [...units.slice(1), ...(hasNobody ? [NOBODY] : [])],
    columns: hasNobody ? units : units.slice(0, -1),
    /** Whether there is such a pair. */
    hasCell: (row: string, column: string) => (placeOf.get(column) ?? Infinity) < reach(row),
  }
}

/** The cell of a pair, whichever of its ends comes first. */
export function cellOfPair(
  { rows, columns, hasCell }: GridShape,
  { a = NOBODY, b = NOBODY }: PairEnds,
): MatrixPick | undefined {
  const cells = [
    { row: b, column: a },
    { row: a, column: b },
  ]
  return cells.find(
    ({ row, column }) => rows.includes(row) && columns.includes(column) && hasCell(row, column),
  )
}
