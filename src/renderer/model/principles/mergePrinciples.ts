import type { Principle, PrincipleRelation } from '../kinds/principle.ts'
import { withAspect } from './aspects.ts'

export interface MergedPrinciples {
  readonly survivor: Principle
  /** They stay as history, each naming the survivor. */
  readonly absorbed: readonly Principle[]
  /** Where the citations of an absorbed aspect lead from now on. */
  readonly renumbered: readonly RenumberedAspect[]
}

interface RenumberedAspect {
  readonly from: string
  readonly aspect: number
  readonly now: number
}

export function mergePrinciples(survivor: Principle, absorbed: readonly Principle[]): MergedPrinciples {
  const renumbered: RenumberedAspect[] = []
  let merged = survivor
  for (const principle of absorbed) {
    for (const { number, ...aspect } of principle.aspects) {
      merged = withAspect(merged, aspect)
      renumbered.push({ from: principle.id, aspect: number, now: merged.lastAspect })
    }
    merged = joined(merged, principle)
  }
  return {
    survivor: merged,
    absorbed: absorbed.map((principle) => ({ ...principle, mergedInto: survivor.id })),
    renumbered,
  }
}

function joined(survivor: Principle, principle: Principle): Principle {
  const { relations: _relations, keywords: _keywords, ...rest } = survivor
  const relations = distinctRelations([...(survivor.relations ?? []), ...(principle.relations ?? [])]).filter(
    ({ to }) => to.id !== survivor.id,
  )
  const keywords = [...new Set([...(survivor.keywords ?? []), ...(principle.keywords ?? [])])]
  return {
    ...rest,
    groups: [...new Set([...survivor.groups, ...principle.groups])],
    ...(relations.length > 0 && { relations }),
    ...(keywords.length > 0 && { keywords }),
  }
}

function distinctRelations(relations: readonly PrincipleRelation[]): PrincipleRelation[] {
  const keyOf = ({ kind, to }: PrincipleRelation) => JSON.stringify([kind, to.scope, to.id])
  const first = new Map<string, PrincipleRelation>()
  for (const relation of relations) {
    if (!first.has(keyOf(relation))) first.set(keyOf(relation), relation)
  }
  return [...first.values()]
}
