import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { experimentKey, nodeKey, solutionKey, splitKey } from '../analysis/recordKeys.ts'

interface Held<Kind extends string, Kept> {
  readonly kind: Kind
  readonly record: Kept
  /** Absent for a record of the open scope. */
  readonly scope?: string
}

export type HeldRecord =
  | Held<'cause', Cause>
  | Held<'experiment', Experiment>
  | Held<'observation', Observation>
  | Held<'solution', Solution>

export type HeldOf<Kind extends HeldRecord['kind']> = Extract<HeldRecord, { readonly kind: Kind }>

/** The record that a key names. One of the open scope comes first, also where its id looks like a key of another. */
export function resolveSelected(
  key: string,
  work: Lists,
  below: readonly IndexedAnalysis[],
): HeldRecord | undefined {
  const own = recordIn(work, key)
  if (own) return own

  const { id, scope } = splitKey(key)
  const lists = below.find((each) => each.scope === scope)
  const held = lists && recordIn(lists, id)
  return held && { ...held, scope: lists.scope }
}

/** The key that names the record everywhere on the page. */
export function keyOf({ kind, record: { id }, scope }: HeldRecord): string {
  const key = kind === 'solution' ? solutionKey(id) : kind === 'experiment' ? experimentKey(id) : id
  return nodeKey(key, scope)
}

type Lists = Omit<IndexedAnalysis, 'scope'>

function recordIn(lists: Lists, key: string): HeldRecord | undefined {
  const solution = lists.solutions.find(({ id }) => solutionKey(id) === key)
  if (solution) return { kind: 'solution', record: solution }
  const experiment = lists.experiments.find(({ id }) => experimentKey(id) === key)
  if (experiment) return { kind: 'experiment', record: experiment }
  const cause = lists.causes.find(({ id }) => id === key)
  if (cause) return { kind: 'cause', record: cause }
  const observation = lists.observations.find(({ id }) => id === key)
  return observation && { kind: 'observation', record: observation }
}

/** The same by the id alone, as links and events name records. */
export function recordById(lists: Lists, id: string): HeldRecord | undefined {
  return recordIn(lists, id) ?? recordIn(lists, solutionKey(id)) ?? recordIn(lists, experimentKey(id))
}
