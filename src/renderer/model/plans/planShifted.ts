import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { isStandIn } from '../elements/standIns.ts'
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
    // When something went live that the plan takes away is no plan, but how things were; so is all before the plan.
    const isPlanned = (phase: string, day: string) =>
      introduced.has(elementId) || (phase !== 'live' && day >= (plan.from ?? ''))
    const lifecycleDates = Object.fromEntries(
      Object.entries(element.lifecycleDates).map(([phase, day]) => [
        phase,
        isPlanned(phase, day) ? addDays(day, days) : day,
      ]),
    )
    return [{ type: 'element.update', id: elementId, patch: { lifecycleDates } }]
  })
  const taps = tapsOf(model.relations, plan).map(({ id, validFrom, validUntil }) => ({
    type: 'relation.update',
    id,
    patch: { validFrom: addDays(validFrom, days), validUntil: addDays(validUntil, days) },
  }))
  return [plainCommands('transitions').update(plan.id, { from, to, milestones, moves }), ...elements, ...taps]
}
