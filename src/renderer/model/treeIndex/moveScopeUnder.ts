import { byId } from '#shared/order.ts'

import { isStandIn } from '../elements/standIns.ts'
import { isWithinScope, scopePathFor, scopePathLabel } from '../kinds/scopePaths.ts'
import { carriedBy, moveScope, topicsNaming } from '../repositories/moveScope.ts'
import { type ModelAt, modelsOf } from '../repositories/readScopes.ts'
import type { IndexRepository, ScopeRepository } from '../repositories/repositories.ts'
import { afterMove } from '../scopes/carryAddresses.ts'
import { segmentsTaken } from './createScopeAt.ts'

export interface MovedScope {
  readonly from: string
  readonly to: string
  /** The scopes that name the moved one, and now name it where it is. */
  readonly carried: readonly string[]
  readonly notCarried: readonly { readonly scope: string; readonly reason: string }[]
  /** The units that serve the moved scope, or one below it. */
  readonly units?: readonly { readonly id: string; readonly scope: string }[]
}

/** Files a scope with all below it under another parent. Answers nothing where there is no such scope. */
export async function moveScopeUnder(
  scopes: ScopeRepository,
  index: IndexRepository,
  from: string,
  parent: string,
): Promise<MovedScope | undefined> {
  const [tree, read] = await Promise.all([scopes.tree(), index.read()])
  const models = modelsOf(read)
  const to = scopePathFor(parent, scopePathLabel(from), segmentsTaken(parent, tree, models))
  const serving = servingUnits(models, from).map(({ id, scope }) => ({
    id,
    scope: afterMove(from, to)(scope),
  }))

  const carried: string[] = []
  const notCarried: { scope: string; reason: string }[] = []
  const moved = await moveScope(scopes, index, from, to, {
    carried: (scope) => void carried.push(scope),
    refused: (scope, reason) => void notCarried.push({ scope, reason }),
  })
  if (!moved) return undefined

  const left = new Set(notCarried.map(({ scope }) => scope))
  const units = serving
    .filter(({ scope }) => !left.has(scope))
    .toSorted((one, other) => byId(one.scope, other.scope) || byId(one.id, other.id))
  return { from, to, carried, notCarried, ...(units.length > 0 && { units }) }
}

/** The other scopes that a move of this one would write. */
export async function scopesAMoveWrites(
  scopes: ScopeRepository,
  index: IndexRepository,
  from: string,
): Promise<readonly string[]> {
  const [tree, read] = await Promise.all([scopes.tree(), index.read()])
  // Where it would move to does not matter to who names it now.
  return carriedBy(modelsOf(read), from, `${from}-`, topicsNaming(tree.root, from))
    .filter((scope) => !isWithinScope(scope, from))
    .toSorted(byId)
}

function servingUnits(models: readonly ModelAt[], from: string) {
  return models.flatMap(({ path, model }) =>
    (model.elements ?? [])
      .filter(
        (element) => !isStandIn(element) && element.scopes?.some((served) => isWithinScope(served, from)),
      )
      .map(({ id }) => ({ id, scope: path })),
  )
}
