import type { Command } from '../commands/command.ts'
import { phaseAt } from '../elements/liveness.ts'
import { isStandIn } from '../elements/standIns.ts'
import type { LifecycleDates } from '../kinds/lifecycle.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { PlanRole, Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { isUnit } from '../organisation/units.ts'
import { portsOf, unportCommands } from './interfacePorts.ts'
import { elementsWithRole } from './planElements.ts'
import { tapsOf } from './tapsOf.ts'
import { takesOver } from './twins.ts'

/** The days that a plan gives to what it names. */
const GIVEN: { readonly [role in PlanRole]: readonly string[] } = {
  introduces: ['live'],
  retires: ['retiring', 'retired'],
  changes: [],
} satisfies { readonly [role in PlanRole]: readonly (keyof LifecycleDates)[] }

/**
 * Takes back what was still to come of a plan that is abandoned, so that it does not carry itself out: the days of what
 * it brings and takes away, and the interfaces between them and the rest. What another plan says as well stays.
 */
export function takenBack(model: StoredModel, plan: Transition, today: string): readonly Command[] {
  const isToCome = (day: unknown) => isDay(day) && day > today
  const others = (model.transitions ?? []).filter(
    ({ id, status }) => id !== plan.id && status !== 'abandoned',
  )
  const held = recordsById(model.elements)
  const elements = plan.elements.flatMap(({ elementId, role }): Command[] => {
    const element = held.get(elementId)
    // The dates of what another scope keeps are that scope's to say.
    if (!element || isStandIn(element)) return []
    if (others.some((other) => elementsWithRole(other, role).includes(elementId))) return []
    // A unit is there from the beginning unless a day says otherwise.
    if (role === 'introduces' && isUnit(element)) return []

    const dates = Object.entries(element.lifecycleDates ?? {})
    const kept = dates.filter(([phase, day]) => !GIVEN[role].includes(phase) || !isToCome(day))
    if (kept.length === dates.length) return []
    const lifecycleDates = kept.length > 0 ? Object.fromEntries(kept) : undefined
    // Without the day, the phase that it held back would begin at once.
    const patch = { lifecycle: phaseAt(element, today), lifecycleDates }
    return [{ type: 'element.update', id: elementId, patch }]
  })

  const twinsOfOthers = new Set(
    others.flatMap((other) => portsOf(model, other).flatMap(({ to }) => to?.id ?? [])),
  )
  const ports = portsOf(model, plan).filter(
    ({ from, to, on }) => to && isToCome(on) && takesOver(from, to) && !twinsOfOthers.has(to.id),
  )
  const tapsOfOthers = others.flatMap((other) => tapsOf(model.relations, other))
  const taps = tapsOf(model.relations, plan).filter(
    (tap) => isToCome(tap.validFrom) && !tapsOfOthers.includes(tap),
  )
  return [
    ...elements,
    ...ports.flatMap(unportCommands),
    ...taps.map(({ id }) => ({ type: 'relation.delete', id })),
  ]
}
