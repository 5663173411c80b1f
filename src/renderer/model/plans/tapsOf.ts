import type { Relation } from '../kinds/relation.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { Transition } from '../kinds/transition.ts'
import { elementsWithRole } from './planElements.ts'

type Tap = Relation & Required<Pick<Relation, 'validFrom' | 'validUntil'>>

/** The lines by which what a plan brings listens along while the old is still there. */
export function tapsOf(relations: readonly Relation[], plan: Transition): readonly Tap[] {
  const leaving = elementsWithRole(plan, 'retires', 'changes')
  const arriving = elementsWithRole(plan, 'introduces')
  return relations.filter(
    (line): line is Tap =>
      line.lineStyle === 'dashed' &&
      isDay(line.validFrom) &&
      isDay(line.validUntil) &&
      leaving.includes(line.sourceId) &&
      arriving.includes(line.targetId),
  )
}
