import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { isRefused, type ScopeWork } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'

import { isBesideTheModel } from '../session/besideTheModel.ts'

/**
 * The same repositories for a tab that shares its steps with others: these move the revision of a scope all the time,
 * and what it says of itself does not depend on them. `onWritten` hears where a scope was written past all steps.
 */
export function busRepositories(
  { scopes, ...base }: Repositories,
  onWritten: (scope: string) => void,
): Repositories {
  async function tell(work: readonly ScopeWork[]) {
    const written = work.filter(({ steps }) => steps.some(({ command }) => command.type !== 'scope.describe'))
    if (written.length === 0) return
    const ids = new Set(written.map(({ scope }) => scope))
    for (const { id, address } of nodesOf((await scopes.tree()).root)) if (ids.has(id)) onWritten(address)
  }

  return {
    ...base,
    scopes: withApply(scopes, async (work, how) => {
      const answer = await scopes.apply(
        work.map((run) => {
          const { expects: _, ...onAnyRevision } = run
          return run.steps.every(({ command }) => isBesideTheModel(command)) ? onAnyRevision : run
        }),
        how,
      )
      // It has landed, whether or not the others can be told.
      if (!isRefused(answer)) void tell(work).catch(() => {})
      return answer
    }),
  }
}
