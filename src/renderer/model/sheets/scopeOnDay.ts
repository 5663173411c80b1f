import { livenessOf } from '../elements/liveness.ts'
import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import { asDefined } from '../treeIndex/asDefined.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { childrenInOrder, descendantsOf, flatten } from './functionTree.ts'
import { takenUpBelow } from './takenUpBelow.ts'

export interface Coverage {
  /** The applications that support it, then the actors that do it by hand; each once. */
  readonly supportedBy: readonly string[]
  readonly assignedTo: readonly string[]
  readonly coverage: 'covered' | 'manual' | 'uncovered'
}

/** Of the functions inside one that hold no others. */
interface CoveredParts {
  readonly covered: number
  readonly count: number
}

interface Asked {
  readonly index: TreeIndex
  readonly scope: string
  readonly model: Pick<StoredModel, 'elements' | 'relations'>
  /** The day that the view keeps (`asOf`), else today. */
  readonly day: string
}

/**
 * A scope as every reader of its functions sees it on a day, so that sheets, maps, checks and agents say the same.
 * Its model tells its own part, and the index that of all other scopes.
 */
export interface ScopeOnDay {
  readonly scope: string
  readonly index: TreeIndex
  /** With what the scopes that define them say of them. */
  readonly elements: readonly Element[]
  /** What holds on the day: the scope's own relations, and those of others to its functions. */
  readonly relations: readonly Relation[]
  /** What a function is covered by, itself or through the functions below it. */
  coverage(functionId: string): Coverage
  /** Only what is said of the function itself, such as who answers for it. */
  ownCoverage(functionId: string): Coverage
  coveredParts(functionId: string): CoveredParts
  isGone(id: string): boolean
  /** By function, the scopes below that have taken it up. */
  readonly takenUp: ReadonlyMap<string, readonly string[]>
}

export function scopeOnDay({ index, scope, model, day }: Asked): ScopeOnDay {
  const elements = model.elements.map((element) => asDefined(index, element))
  const functions = elements.filter(({ kind }) => kind === 'function')
  const rows = [...model.relations, ...linksElsewhere(index, scope, model.relations, functions)]
  const liveness = livenessOf({ elements: definitionsOf(index, elements, rows), relations: rows })
  const relations = rows.filter((row) => liveness.thereOn(row, day))
  const linksTo = grouped(relations, ({ targetId }) => [targetId])

  const ownCoverage = (id: string) => coverageOf(linksTo.get(id) ?? [])
  const coverages = new Map(
    functions.map(({ id }) => [
      id,
      coverageOf(flatten(functions, id).flatMap(({ element }) => linksTo.get(element.id) ?? [])),
    ]),
  )
  return {
    scope,
    index,
    elements,
    relations,
    coverage: (id) => coverages.get(id) ?? ownCoverage(id),
    ownCoverage,
    coveredParts(id) {
      const parts = descendantsOf(functions, id).filter(
        (part) => childrenInOrder(functions, part.id).length === 0,
      )
      const covered = parts.filter((part) => ownCoverage(part.id).coverage !== 'uncovered').length
      return { covered, count: parts.length }
    },
    isGone: (id) => liveness.goneOn(id, day),
    takenUp: takenUpBelow(index, scope),
  }
}

/** What other scopes say supports or does a function of this one. */
function linksElsewhere(
  index: TreeIndex,
  scope: string,
  own: readonly Relation[],
  functions: readonly Element[],
): readonly Relation[] {
  const ownIds = new Set(own.map(({ id }) => id))
  return functions
    .flatMap(({ id }) => index.rowsTo(id, ['supports', 'assigned']))
    .flatMap((row) => (row.scope === scope || ownIds.has(row.relation.id) ? [] : [row.relation]))
}

/** Everything that stands in the scope or at the end of a line, as the scope that defines it has it. */
function definitionsOf(
  index: TreeIndex,
  elements: readonly Element[],
  rows: readonly Relation[],
): readonly Element[] {
  const own = elements.filter((element) => !isStandIn(element))
  const elsewhere = new Set([
    ...elements.map(({ id }) => id),
    ...rows.flatMap(({ sourceId, targetId }) => [sourceId, targetId]),
  ])
  for (const { id } of own) elsewhere.delete(id)
  const entries = [...elsewhere].flatMap((id) => index.lookup(id) ?? [])
  return [...own, ...entries.map((entry): Element => ({ lifecycle: 'live', ...entry }))]
}

function coverageOf(links: readonly Relation[]): Coverage {
  const sourcesOf = (type: Relation['type']) => [
    ...new Set(links.flatMap((link) => (link.type === type ? [link.sourceId] : []))),
  ]
  const supportedBy = sourcesOf('supports')
  const assignedTo = sourcesOf('assigned')
  const byHand = assignedTo.length > 0 ? 'manual' : 'uncovered'
  return { supportedBy, assignedTo, coverage: supportedBy.length > 0 ? 'covered' : byHand }
}
