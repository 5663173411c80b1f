import { liveCauses } from '#renderer/model/analysis/causes.ts'
import { liveObservations } from '#renderer/model/analysis/observationStates.ts'
import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type { ModelAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'

/** How much of each a scope holds, in the order in which it is told. */
export interface HeldCounts {
  readonly views: number
  readonly observations: number
  readonly causes: number
  readonly solutions: number
  readonly decisions: number
  readonly plans: number
  readonly principles: number
}

export const HELD_KINDS = [
  'views',
  'observations',
  'causes',
  'solutions',
  'decisions',
  'plans',
  'principles',
] as const satisfies readonly (keyof HeldCounts)[]

const NOTHING: HeldCounts = countsOf(() => 0)

function countsOf(count: (kind: keyof HeldCounts) => number): HeldCounts {
  return Object.fromEntries(HELD_KINDS.map((kind) => [kind, count(kind)])) as unknown as HeldCounts
}

function added(one: HeldCounts, other: HeldCounts): HeldCounts {
  return countsOf((kind) => one[kind] + other[kind])
}

export function totalOf(held: HeldCounts): number {
  return HELD_KINDS.reduce((sum, kind) => sum + held[kind], 0)
}

/** Principles hold for the work of others, and are none themselves. */
function workOf(held: HeldCounts): number {
  return totalOf(held) - held.principles
}

function heldBy(views: number, model: IndexedModel | undefined): HeldCounts {
  if (!model) return { ...NOTHING, views }
  const { observations = [], causes = [], solutions = [], transitions = [], principles = [] } = model
  return {
    views,
    observations: liveObservations(observations).length,
    causes: liveCauses(causes).length,
    solutions: solutions.length,
    decisions: model.decisionCount ?? 0,
    plans: transitions.length,
    principles: principles.filter(({ mergedInto, status }) => !mergedInto && status !== 'retired').length,
  }
}

/** What the scopes of a tree hold, themselves and with all below them. */
export interface TreeHoldings {
  own(path: string): HeldCounts
  all(path: string): HeldCounts
  /** All that the scope and those below it hold. */
  count(path: string): number
  /** The same without principles. */
  work(path: string): number
  /** The shared scopes that hold something, themselves or below them. */
  readonly withWork: ReadonlySet<string>
  /** The scopes that only their reader sees. */
  readonly personal: ReadonlySet<string>
}

export function holdingsOf(tree: ScopeSummary, models: readonly ModelAt[]): TreeHoldings {
  const modelAt = new Map(models.map(({ path, model }) => [path, model]))
  const own = new Map<string, HeldCounts>()
  const all = new Map<string, HeldCounts>()
  const personal = new Set<string>()

  function count(scope: ScopeSummary, isApart: boolean): HeldCounts {
    const apart = isApart || scope.personal === true
    if (apart) personal.add(scope.path)
    const held = heldBy(scope.diagrams, modelAt.get(scope.path))
    const branch = scope.children.reduce((sum, child) => {
      const below = count(child, apart)
      return child.personal ? sum : added(sum, below)
    }, held)
    own.set(scope.path, held)
    all.set(scope.path, branch)
    return branch
  }
  count(tree, false)

  const within = (path: string) => all.get(path) ?? NOTHING
  return {
    own: (path) => own.get(path) ?? NOTHING,
    all: within,
    count: (path) => totalOf(within(path)),
    work: (path) => workOf(within(path)),
    withWork: new Set([...all.keys()].filter((path) => !personal.has(path) && totalOf(within(path)) > 0)),
    personal,
  }
}
