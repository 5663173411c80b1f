import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { isStandIn } from '../elements/standIns.ts'
import type { LifecycleDates } from '../kinds/lifecycle.ts'
import { recordsById } from '../kinds/remembered.ts'
import { addDays } from '../kinds/storedDays.ts'
import type { Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { shiftDays } from './planDays.ts'
import { elementsWithRole } from './planElements.ts'
import { tapsOf } from './tapsOf.ts'

/** Moves all that is dated in a plan by some days, and what it brings and takes away. */
export function planShifted(
  model: Pick<StoredModel, 'elements' | 'relations'>,
  plan: Transition,
  days: number,
): readonly Command[] {
  const { from, to, milestones, moves } = shiftDays(plan, days)
  const held = recordsById(model.elements)
  const introduced = new Set(elementsWithRole(plan, 'introduces'))
  const elements = elementsWithRole(plan, 'introduces', 'retires').flatMap((elementId): Command[] => {
    const element = held.get(elementId)
    // The dates of what another scope keeps are that scope's to say.
    if (!element?.lifecycleDates || isStandIn(element)) return []
    const lifecycleDates = introduced.has(elementId)
      ? Object.fromEntries(
          Object.entries(element.lifecycleDates).map(([phase, day]) => [phase, addDays(day, days)]),
        )
      : endShifted(element.lifecycleDates, plan, days)
    return [{ type: 'element.update', id: elementId, patch: { lifecycleDates } }]
  })
  const taps = tapsOf(model.relations, plan).map(({ id, validFrom, validUntil }) => ({
    type: 'relation.update',
    id,
    patch: { validFrom: addDays(validFrom, days), validUntil: addDays(validUntil, days) },
  }))
  return [plainCommands('transitions').update(plan.id, { from, to, milestones, moves }), ...elements, ...taps]
}

/**
 * The dates of something that a plan takes away. When it went live, and a phase-out from before the plan, is how things
 * were; but that lasts no longer than until the end.
 */
function endShifted(dates: LifecycleDates, { from = '' }: Transition, days: number): LifecycleDates {
  const { retiring, retired } = dates
  const phaseOut = retiring && retiring >= from ? addDays(retiring, days) : retiring
  const end = retired && addDays(retired, days)
  return {
    ...dates,
    ...(phaseOut && { retiring: end && end < phaseOut ? end : phaseOut }),
    ...(end && { retired: end }),
  }
}
