import { phaseAt } from '../elements/liveness.ts'
import { relationLiveAt } from '../elements/relationLiveAt.ts'
import type { LifecyclePhase } from '../kinds/lifecycle.ts'
import type { IndexEntry } from './indexEntry.ts'
import type { RelationRow, TreeIndex } from './treeIndex.ts'

type Lived = Pick<IndexEntry, 'lifecycle' | 'lifecycleDates'>

/** The phase of an element on a day, as the scope that defines it has it. */
export function entryPhase({ lifecycle = 'live', lifecycleDates = {} }: Lived, day: string): LifecyclePhase {
  return phaseAt({ lifecycle, lifecycleDates }, day)
}

/** Tells the lines that hold on a day. One that has ended, or that leads to what is gone, says how things were. */
export function holdsOn(index: Pick<TreeIndex, 'lookup'>, day: string): (row: RelationRow) => boolean {
  const isGone = (id: string) => entryPhase(index.lookup(id) ?? {}, day) === 'retired'
  return ({ relation }) =>
    relationLiveAt(relation, day) && !isGone(relation.sourceId) && !isGone(relation.targetId)
}
