import {
  CHECK_CATALOGUE,
  CHECK_CATEGORIES,
  CHECK_KEYS,
  type CheckCategory,
  type CheckEntry,
  type CheckKey,
  NEEDS_EVERY_SCOPE,
} from '../checks/checkCatalogue.ts'
import { byWeight } from '../checks/groupByCheck.ts'
import { grouped } from '../lists/grouped.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import type { CheckInstance } from './checkInstances.ts'
import type { SplitByMarks } from './checkMarks.ts'

/** A check with all that it found. */
export interface CheckRow extends SplitByMarks<CheckInstance> {
  readonly key: CheckKey
  readonly entry: CheckEntry
  /** Not where it was not asked everywhere, nor where nobody can tell now: nothing found is no good news then. */
  readonly counted: boolean
  /** Only a whole scope can tell, and not all were looked into. */
  readonly partly?: true
  /** A scope that would not read keeps it from being judged. */
  readonly unread?: true
}

export interface CategoryOfChecks {
  readonly category: CheckCategory
  readonly rows: readonly CheckRow[]
}

/** What the index leaves out of a scope decides them. */
export const FOUND_WHERE_OPEN: ReadonlySet<string> = new Set<CheckKey>([
  'check.notDrawn',
  'check.ownedElsewhere',
  'check.danglingEnd',
  'check.drawingLinkMissing',
  'check.unmapped',
  'check.uncovered',
  'check.causeExplainsObservationBelow',
  'check.observationAboutGone',
])

/** Every check, also where it found nothing. `isAllRead`: each scope was looked into whole. */
export function checksByCategory(
  { shown, marked }: SplitByMarks<CheckInstance>,
  index: Pick<TreeIndex, 'unread'>,
  isAllRead = false,
): readonly CategoryOfChecks[] {
  const shownBy = grouped(shown, ({ key }) => [key])
  const markedBy = grouped(marked, ({ item }) => [item.key])
  const isPartlyRead = index.unread().length > 0
  const rowOf = (key: CheckKey): CheckRow => {
    const unread = isPartlyRead && NEEDS_EVERY_SCOPE.has(key)
    const partly = !isAllRead && FOUND_WHERE_OPEN.has(key)
    const found = { shown: shownBy.get(key) ?? [], marked: markedBy.get(key) ?? [] }
    return {
      key,
      entry: CHECK_CATALOGUE[key],
      ...found,
      counted: !unread && (!partly || found.shown.length + found.marked.length > 0),
      ...(partly && { partly }),
      ...(unread && { unread }),
    }
  }
  return CHECK_CATEGORIES.map((category) => ({
    category,
    rows: CHECK_KEYS.filter((key) => CHECK_CATALOGUE[key].category === category)
      .toSorted(byWeight)
      .map(rowOf),
  }))
}
