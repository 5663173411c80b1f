import type { AspectColumn } from '../kinds/diagram.ts'
import { aspectKeyForLabel } from './aspectColumns.ts'

/** The columns with lasting keys: those just added get theirs from the labels under which they are kept. */
export function settledAspectKeys(
  columns: readonly AspectColumn[],
  fresh: ReadonlySet<string>,
): readonly AspectColumn[] {
  const taken = new Set(columns.map(({ key }) => key).filter((key) => !fresh.has(key)))
  return columns.map((column) => {
    if (!fresh.has(column.key)) return column
    const key = aspectKeyForLabel(column.label, taken)
    taken.add(key)
    return { ...column, key }
  })
}
