import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'
import { putBackOf } from '#renderer/model/scopes/scopeSteps.ts'

/**
 * Tells what an edit has kept beside the files that it wrote, because they said more than could be read. Whoever puts a
 * scope back whole expects such copies, and tells of them along with the rest.
 */
export function tellingKeptBeside(
  scopes: ScopeRepository,
  tell: (files: readonly string[]) => void,
): ScopeRepository {
  return withApply(scopes, async (work, ...more) => {
    const applied = await scopes.apply(work, ...more)
    const isPutBack = work.some(({ steps }) => putBackOf(steps) !== undefined)
    if (!isRefused(applied) && applied.setAside && !isPutBack) tell(applied.setAside)
    return applied
  })
}
