import type { ScopeRepository } from './repositories.ts'

/** The same repository, with something of its own to do around every write. */
export function withApply(scopes: ScopeRepository, apply: ScopeRepository['apply']): ScopeRepository {
  return {
    id: scopes.id,
    tree: () => scopes.tree(),
    state: (scope) => scopes.state(scope),
    create: (...asked) => scopes.create(...asked),
    move: (...asked) => scopes.move(...asked),
    remove: (scope, expects, options) => scopes.remove(scope, expects, options),
    apply,
    async settle(address) {
      await scopes.settle?.(address)
    },
  }
}
