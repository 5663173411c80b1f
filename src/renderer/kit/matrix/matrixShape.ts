import type { MatrixColumn, MatrixColumnGroup, MatrixRow } from './matrixRecords.ts'

/** A column as it shows: one of the page's own, or a folded group in its place. */
export type DrawnColumn =
  | (MatrixColumn & { readonly kind: 'column' })
  | {
      readonly kind: 'folded'
      readonly id: string
      readonly label: string
      readonly hides: number
      readonly short?: string | undefined
    }

export interface ShownRow extends MatrixRow {
  readonly depth: number
  readonly foldable: boolean
  readonly folded: boolean
}

export const groupOf = (column: DrawnColumn | undefined): string | undefined =>
  column?.kind === 'folded' ? column.id : column?.group

/** Whether another group of columns begins here. */
export function isGroupEdge(columns: readonly DrawnColumn[], index: number): boolean {
  const group = groupOf(columns[index])
  const before = groupOf(columns[index - 1])
  return group !== before || (index === 0 && group !== undefined)
}

/** A folded group stands where its first column stood, wherever its other columns were. */
export function drawnColumns(
  columns: readonly MatrixColumn[],
  groups: readonly MatrixColumnGroup[],
  folded: ReadonlySet<string>,
): DrawnColumn[] {
  const drawn = new Set<string>()
  return columns.flatMap((column): DrawnColumn[] => {
    const { group: id } = column
    if (id === undefined || !folded.has(id)) return [{ kind: 'column', ...column }]
    if (drawn.has(id)) return []

    drawn.add(id)
    const group = groups.find((each) => each.id === id)
    const hides = columns.filter((each) => each.group === id).length
    return [{ kind: 'folded', id, label: group?.label ?? id, hides, short: group?.short }]
  })
}

export function drawnRows(rows: readonly MatrixRow[], folded: ReadonlySet<string>): ShownRow[] {
  const byId = new Map(rows.map((row) => [row.id, row]))
  const parents = new Set(rows.map((row) => row.parent))

  return rows.flatMap((row) => {
    const ancestors = ancestorsOf(row, byId)
    if (ancestors.some((id) => folded.has(id))) return []
    return [{ ...row, depth: ancestors.length, foldable: parents.has(row.id), folded: folded.has(row.id) }]
  })
}

/** Rows from a file edited by hand may lie in each other: the walk ends where it has been. */
function ancestorsOf(row: MatrixRow, byId: ReadonlyMap<string, MatrixRow>): string[] {
  const met = new Set([row.id])
  for (let above = parentOf(row, byId); above && !met.has(above.id); above = parentOf(above, byId)) {
    met.add(above.id)
  }
  return [...met].slice(1)
}

const parentOf = ({ parent }: MatrixRow, byId: ReadonlyMap<string, MatrixRow>) =>
  parent === undefined ? undefined : byId.get(parent)
