import type { SheetArea } from '#renderer/model/sheets/readSheet.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

import type { Answered } from '../lenses/CoverageMeter.tsx'
import { covered, type LensFacts } from '../lenses/lensValue.ts'
import { rowsOfArea } from '../lenses/sheetRows.ts'

/** The functions at the ends of an area; the area itself where it holds none. */
export function areaLeaves(area: SheetArea): readonly string[] {
  const leaves = rowsOfArea(area).flatMap(({ parent, leaves: own }) => (parent ? [] : own))
  return leaves.length > 0 ? leaves : [area.element.id]
}

const IN_ORDER = ['apps', 'moving', 'people', 'none'] as const

/** How many functions are covered, and by what. */
export function answeredOf(
  leaves: readonly string[],
  { on, retiring }: { readonly on: Pick<ScopeOnDay, 'coverage'>; readonly retiring: LensFacts['retiring'] },
): Answered {
  const values = leaves.map((id) => covered(on.coverage(id), { retiring }).value)
  const parts = IN_ORDER.map((value) => ({ value, count: values.filter((each) => each === value).length }))
  return {
    answered: values.filter((value) => value !== 'none').length,
    total: leaves.length,
    parts: parts.filter(({ count }) => count > 0),
  }
}
