import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

export interface OutlineRow {
  readonly unit: ChartUnit
  readonly depth: number
  readonly parentId?: string | undefined
  /** Its units are folded away. */
  readonly isShut: boolean
}

/** The rows that an outline shows, each before those of its units. */
export function outlineRows(
  units: readonly ChartUnit[],
  folded: ReadonlySet<string>,
  depth = 0,
  parentId?: string,
): readonly OutlineRow[] {
  return units.flatMap((unit) => {
    const isShut = unit.children.length > 0 && folded.has(unit.id)
    const below = isShut ? [] : outlineRows(unit.children, folded, depth + 1, unit.id)
    return [{ unit, depth, parentId, isShut }, ...below]
  })
}

interface OutlineAct {
  readonly focus?: string | undefined
  readonly toggle?: true
  readonly pick?: true
}

/** What a key does on a row; nothing for one that means nothing there. */
export function outlineKey(
  rows: readonly OutlineRow[],
  row: OutlineRow,
  key: string,
): OutlineAct | undefined {
  const at = rows.indexOf(row)
  const { unit, isShut, parentId } = row
  const isOpen = unit.children.length > 0 && !isShut
  switch (key) {
    case 'ArrowDown':
      return { focus: rows[at + 1]?.unit.id }
    case 'ArrowUp':
      return { focus: rows[at - 1]?.unit.id }
    case 'Home':
      return { focus: rows[0]?.unit.id }
    case 'End':
      return { focus: rows.at(-1)?.unit.id }
    case 'ArrowRight':
      return isShut ? { toggle: true } : { focus: unit.children[0]?.id }
    case 'ArrowLeft':
      return isOpen ? { toggle: true } : { focus: parentId }
    case 'Enter':
    case ' ':
      return { pick: true }
    default:
      return undefined
  }
}
