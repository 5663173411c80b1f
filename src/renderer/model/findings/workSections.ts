import { byName } from '#shared/order.ts'

import type { CheckCategory, CheckKey, CheckWeight } from '../checks/checkCatalogue.ts'
import { grouped } from '../lists/grouped.ts'
import type { CheckInstance } from './checkInstances.ts'
import type { CategoryOfChecks, CheckRow } from './checksByCategory.ts'

/** By what the checks can be listed. */
export const WORK_GROUPS = ['weight', 'category', 'scope'] as const

/** How a check stands: its weight while it shows findings. */
type Standing = CheckWeight | 'accepted' | 'nothing' | 'notCounted'
const STANDINGS: readonly Standing[] = ['fix', 'review', 'note', 'accepted', 'nothing', 'notCounted']

/** A stretch of the list of checks. */
export interface WorkSection {
  readonly id: string
  readonly kind: Standing | 'all' | 'category' | 'scope'
  readonly category?: CheckCategory
  readonly scope?: string
  readonly rows: readonly CheckRow[]
  readonly count: number
}

export function standingOf({ counted, shown, marked, entry }: CheckRow): Standing {
  if (!counted) return 'notCounted'
  if (shown.length > 0) return entry.weight
  return marked.length > 0 ? 'accepted' : 'nothing'
}

/** The checks in their sections; by any other word than those of `WORK_GROUPS` all that found something are one. */
export function workSections(categories: readonly CategoryOfChecks[], group: string): readonly WorkSection[] {
  const every = categories.flatMap(({ rows }) => rows)
  switch (group) {
    case 'weight':
      return STANDINGS.flatMap((kind) => {
        const rows = every.filter((row) => standingOf(row) === kind)
        return rows.length === 0
          ? []
          : [{ id: kind, kind, rows: biggestFirst(rows), count: countOf(kind, rows) }]
      })
    case 'category':
      return categories.map(({ category, rows }) => {
        return { id: `category:${category}`, kind: 'category', category, rows, count: shownIn(rows) }
      })
    case 'scope':
      return byScope(every)
    default: {
      const rows = biggestFirst(every.filter(({ shown }) => shown.length > 0))
      return [{ id: 'all', kind: 'all', rows, count: shownIn(rows) }]
    }
  }
}

/** A check stands in each scope where it found something, with what it found there. */
function byScope(every: readonly CheckRow[]): readonly WorkSection[] {
  const parts = every.flatMap((row) =>
    Array.from(grouped(row.shown, inScope), ([scope, shown]) => ({ scope, row: { ...row, shown } })),
  )
  return Array.from(grouped(parts, inScope), ([scope, held]): WorkSection => {
    const rows = held.map(({ row }) => row)
    return { id: `scope:${scope}`, kind: 'scope', scope, rows, count: shownIn(rows) }
  }).toSorted((one, other) => byName(one.scope ?? '', other.scope ?? ''))
}

const inScope = ({ scope }: { readonly scope: string }) => [scope]
const shownIn = (rows: readonly CheckRow[]) => rows.reduce((sum, { shown }) => sum + shown.length, 0)
const markedIn = (rows: readonly CheckRow[]) => rows.reduce((sum, { marked }) => sum + marked.length, 0)

function countOf(kind: Standing, rows: readonly CheckRow[]): number {
  if (kind === 'accepted') return markedIn(rows)
  return kind === 'nothing' || kind === 'notCounted' ? rows.length : shownIn(rows)
}

const biggestFirst = (rows: readonly CheckRow[]) =>
  rows.toSorted((one, other) => other.shown.length - one.shown.length)

/** Where somebody begins: the check of the greatest weight that found most. */
export function firstCheck(categories: readonly CategoryOfChecks[]): CheckKey | undefined {
  const [first] = workSections(categories, 'weight')
  return first?.rows[0]?.shown.length ? first.rows[0].key : undefined
}

/** The check of which most was accepted. */
export function firstAccepted(categories: readonly CategoryOfChecks[]): CheckKey | undefined {
  const [first] = categories
    .flatMap(({ rows }) => rows)
    .toSorted((one, other) => other.marked.length - one.marked.length)
  return first?.marked.length ? first.key : undefined
}

export function acceptedCount(categories: readonly CategoryOfChecks[]): number {
  return markedIn(categories.flatMap(({ rows }) => rows))
}

/** How many findings the two biggest checks hold, where that is more than half and tells something. */
export function heldByTwo(rows: readonly CheckRow[]): number | undefined {
  const held = shownIn(biggestFirst(rows).slice(0, 2))
  return rows.length > 2 && held * 2 > shownIn(rows) ? held : undefined
}

/** By what the findings of one check can be told apart. */
export function foundGroups(
  instances: readonly CheckInstance[],
): readonly ('master' | 'role' | 'unitType')[] {
  return [
    ...(instances.some(({ role }) => role) ? ['role' as const] : []),
    ...(instances.some(({ unitType }) => unitType) ? ['unitType' as const] : []),
    ...(new Set(instances.map(({ scope }) => scope)).size > 1 ? ['master' as const] : []),
  ]
}
