import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'

import { isBesideTheModel } from '../session/besideTheModel.ts'

/**
 * The same repositories for a tab that shares its steps with others: these move the revision of a scope all the time,
 * and what it says of itself does not depend on them.
 */
export function busRepositories({ scopes, ...base }: Repositories): Repositories {
  return {
    ...base,
    scopes: withApply(scopes, (work, how) =>
      scopes.apply(
        work.map((run) => {
          const { expects: _, ...onAnyRevision } = run
          return run.steps.every(({ command }) => isBesideTheModel(command)) ? onAnyRevision : run
        }),
        how,
      ),
    ),
  }
}
