import type { RefusalKey } from '../commands/command.ts'
import type { Patch } from '../commands/recordChanges.ts'
import { causesOf, type Model, solutionsOf } from '../lists/workingModel.ts'
import type { Cause } from './cause.ts'
import { isCauseMerged } from './causes.ts'

/** Why a cause may not become a root cause, or stop being one. */
export function rootRefusal(model: Model, held: Cause, patch: Patch<Cause>): RefusalKey | undefined {
  const becomesRoot = patch.root === true
  if (!Object.hasOwn(patch, 'root') || becomesRoot === (held.root === true)) return undefined

  if (becomesRoot) {
    const isExplained = [...causesOf(model).values()].some(
      (cause) =>
        cause.id !== held.id &&
        !isCauseMerged(cause) &&
        cause.explains.some(({ id, scope }) => id === held.id && scope === undefined),
    )
    return isExplained ? 'command.rootExplained' : undefined
  }
  const isAddressed = [...solutionsOf(model).values()].some(({ addresses }) =>
    addresses.some(({ id }) => id === held.id),
  )
  return isAddressed ? 'command.rootAddressed' : undefined
}
