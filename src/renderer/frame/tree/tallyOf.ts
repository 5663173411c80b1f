/*
 * Counts the records of one kind for the tree. `counterOf` picks the way to count, and one walk
 * from the root then collects the scopes with any in their branch.
 */
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { TreeHoldings } from '#renderer/records/scopeTree/holdings.ts'
import type { TreeRead as WholeRead } from '#renderer/shell/tree/indexReader.ts'

import type { TallyKind } from './tallyKinds.ts'

type TreeRead = Pick<WholeRead, 'index' | 'models'>

/** How many records of one kind each scope holds itself, and which hold any in their branch. */
export function tallyOf(
  kind: TallyKind,
  root: ScopeSummary,
  { index, models }: TreeRead,
  holdings: Pick<TreeHoldings, 'own' | 'personal'>,
): { readonly own: (path: string) => number; readonly within: ReadonlySet<string> } {
  const own = counterOf(kind, { index, models }, holdings)
  const within = new Set<string>()
  const holds = (scope: ScopeSummary): boolean => {
    // Every child is visited before `includes` looks at the answers. Stopping at the first hit, as
    // `some` does, would leave the later branches out of `within`.
    const isBelow = scope.children.map((child) => holds(child) && !child.personal).includes(true)
    const isHeld = isBelow || own(scope.path) > 0
    // A personal scope is not added, and what it holds does not count for its parent.
    if (isHeld && !holdings.personal.has(scope.path)) within.add(scope.path)
    return isHeld
  }
  holds(root)
  return { own, within }
}

function counterOf(
  kind: TallyKind,
  { index, models }: TreeRead,
  holdings: Pick<TreeHoldings, 'own'>,
): (path: string) => number {
  switch (kind) {
    case 'documentation': {
      const counts = models.map(
        ({ path, model }) => [path, model.elements.filter((element) => !isStandIn(element)).length] as const,
      )
      return countIn(new Map(counts))
    }
    case 'blocks': {
      const counts = new Map<string, number>()
      for (const { scope } of index.buildingBlocks()) counts.set(scope, (counts.get(scope) ?? 0) + 1)
      return countIn(counts)
    }
    case 'roadmap':
      return (path) => holdings.own(path).plans
    // The remaining kinds have the same names as the fields of the holdings.
    default:
      return (path) => holdings.own(path)[kind]
  }
}

/**
 * A scope without an entry holds 0.
 */
const countIn = (counts: ReadonlyMap<string, number>) => (path: string) => counts.get(path) ?? 0
