import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { putBackOf } from '#renderer/model/scopes/scopeSteps.ts'

/**
 * Tells what an edit has kept beside the files that it wrote, because they said more than could be read. Whoever puts a
 * scope back whole expects such copies, and tells of them along with the rest.
 */
export function tellingKeptBeside(
  scopes: ScopeRepository,
  tell: (files: readonly string[]) => void,
): ScopeRepository {
  return {
    id: scopes.id,
    tree: () => scopes.tree(),
    state: (scope) => scopes.state(scope),
    create: (address, scope) => scopes.create(address, scope),
    move: (scope, to, expects) => scopes.move(scope, to, expects),
    remove: (scope, expects, options) => scopes.remove(scope, expects, options),
    async apply(work) {
      const applied = await scopes.apply(work)
      const isPutBack = work.some(({ steps }) => putBackOf(steps) !== undefined)
      if (!isRefused(applied) && applied.setAside && !isPutBack) tell(applied.setAside)
      return applied
    },
  }
}
