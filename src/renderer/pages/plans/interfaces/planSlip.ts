import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { shiftDays, transitionDays } from '#renderer/model/plans/planDays.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'

import { dayNumber } from '../timeAxis/dayNumbers.ts'

/** What moves along when a plan moves by some days, each as it would be then. */
export interface PlanSlip extends Pick<Transition, 'from' | 'to'> {
  /** How many milestones have a day. */
  readonly milestones: number
  readonly lastMilestone?: string
  readonly elements: readonly {
    readonly id: string
    readonly name: string
    readonly phase: 'live' | 'retired'
    readonly day: string
  }[]
  /** How many units move on a day. */
  readonly units: number
}

export function slipOf(plan: Transition, elements: readonly Element[], days: number): PlanSlip {
  const { from, to, milestones, moves = [] } = shiftDays(plan, days)
  const dated = milestones.map(({ date }) => date).filter(isDay)
  const lastMilestone = dated.toSorted().at(-1)
  const held = recordsById(elements)
  return {
    ...(from !== undefined && { from }),
    ...(to !== undefined && { to }),
    milestones: dated.length,
    ...(lastMilestone !== undefined && { lastMilestone }),
    elements: plan.elements.flatMap(({ elementId, role }) => {
      const element = held.get(elementId)
      const phase = role === 'introduces' ? 'live' : role === 'retires' ? 'retired' : undefined
      const day = phase && element?.lifecycleDates?.[phase]
      if (!element || isStandIn(element) || !phase || !isDay(day)) return []
      return [{ id: elementId, name: element.name, phase, day: addDays(day, days) }]
    }),
    units: moves.filter(({ on }) => isDay(on)).length,
  }
}

const FIRST = dayNumber('0001-01-01')
const LAST = dayNumber('9999-12-31')

/** Whether everything dated would still have a day that can be written. */
export function mayShift(plan: Transition, elements: readonly Element[], days: number): boolean {
  const planned = new Set(elementsWithRole(plan, 'introduces', 'retires'))
  const moving = [
    ...transitionDays(plan),
    ...(plan.moves ?? []).map(({ on }) => on),
    ...elements
      .filter((element) => planned.has(element.id) && !isStandIn(element))
      .flatMap(({ lifecycleDates }) => Object.values(lifecycleDates ?? {})),
  ].filter(isDay)
  return moving.map(dayNumber).every((day) => day + days >= FIRST && day + days <= LAST)
}
