/*
 * Decides whether a cause may be marked as a root cause or lose that mark, and makes the change on
 * a list of causes. Nothing explained by another cause may become root, and a root cause that a
 * solution addresses may not become plain again. rootRefusal judges a patch against the model and
 * gives just a key, whereas makeRootCause and makeCause work on bare lists and return either the
 * causes or the records that stand in the way.
 */
import type { RefusalKey } from '../commands/command.ts'
import type { Patch } from '../commands/recordChanges.ts'
import type { Cause, CauseStrength } from '../kinds/cause.ts'
import type { Solution } from '../kinds/solution.ts'
import { causesOf, type Model, solutionsOf } from '../kinds/workingModel.ts'
import { explainedBy } from './causeLinks.ts'
import { isCauseMerged, isRootCause } from './causes.ts'
import { changedRecord } from './changedRecord.ts'

/** Why a cause may not become a root cause, or stop being one. */
export function rootRefusal(model: Model, held: Cause, patch: Patch<Cause>): RefusalKey | undefined {
  const becomesRoot = patch.root === true
  // A patch without root, or with the value that already holds, is not refused. A key that is
  // present but undefined counts as taking the mark away.
  if (!Object.hasOwn(patch, 'root') || becomesRoot === isRootCause(held)) return undefined
  if (becomesRoot) {
    return explainedBy([...causesOf(model).values()], held.id).length > 0
      ? 'command.rootExplained'
      : undefined
  }
  return addressing([...solutionsOf(model).values()], held.id).length > 0
    ? 'command.rootAddressed'
    : undefined
}

/**
 * The state of a solution plays no part, so a caller that wants dropped ones left out filters
 * first, as rootsFromSolutions does.
 */
export function addressing(solutions: readonly Solution[], cause: string): Solution[] {
  return solutions.filter(({ addresses }) => addresses.some(({ id }) => id === cause))
}

/** A cause of a scope above that explains one of this scope. */
export interface CauseAbove {
  readonly scope: string
  readonly cause: Cause
  readonly strength: CauseStrength
}

type Made<Stands> =
  | { readonly ok: true; readonly causes: readonly Cause[] }
  | ({ readonly ok: false } & Stands)

/** Where it is refused, the answer names what stands in the way. */
export function makeRootCause(
  causes: readonly Cause[],
  id: string,
  above: readonly CauseAbove[] = [],
): Made<{
  readonly refusal: 'command.rootExplained'
  readonly causes: readonly Cause[]
  readonly above: readonly CauseAbove[]
}> {
  const held = causes.find((cause) => cause.id === id)
  // An unknown id and a cause that is root already both count as success with the same list, so a
  // repeated call changes nothing.
  if (!held || isRootCause(held)) return { ok: true, causes }

  const explaining = explainedBy(causes, id)
  // Causes from scopes above block as much as those of the list, unless they are merged.
  const standing = above.filter(({ cause }) => !isCauseMerged(cause))
  if (explaining.length > 0 || standing.length > 0) {
    return { ok: false, refusal: 'command.rootExplained', causes: explaining, above: standing }
  }
  return { ok: true, causes: changedRecord(causes, id, (cause) => ({ ...cause, root: true })) }
}

export function makeCause(
  causes: readonly Cause[],
  id: string,
  solutions: readonly Solution[],
): Made<{
  readonly refusal: 'command.rootAddressed'
  readonly solutions: readonly Pick<Solution, 'id' | 'number' | 'title'>[]
}> {
  const held = causes.find((cause) => cause.id === id)
  if (!held || !isRootCause(held)) return { ok: true, causes }

  const standing = addressing(solutions, id)
  if (standing.length > 0) {
    const named = standing.map(({ id: solution, number, title }) => ({ id: solution, number, title }))
    return { ok: false, refusal: 'command.rootAddressed', solutions: named }
  }
  // Takes the key out instead of setting it to false, so a plain cause carries no root field.
  const plain = ({ root: _root, ...cause }: Cause): Cause => cause
  return { ok: true, causes: changedRecord(causes, id, plain) }
}
