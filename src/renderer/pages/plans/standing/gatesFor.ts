import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { portsOf, unplannedPorts } from '#renderer/model/plans/interfacePorts.ts'
import { type PlanGate, planGate } from '#renderer/model/plans/planGate.ts'
import { transitionsFrom } from '#renderer/model/plans/planStatus.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

export interface GateReading {
  readonly model: Pick<StoredModel, 'elements' | 'relations'>
  /** Of the scope and of those above it. */
  readonly decisions: readonly Pick<Decision, 'id' | 'number' | 'status' | 'title'>[]
  readonly today: string
  readonly index: Pick<TreeIndex, 'lookup'>
}

/** The gates of all moves that a plan may make, in the order in which they are offered. */
export function gatesFor(plan: Transition, reading: GateReading): readonly PlanGate[] {
  const { model, decisions, today, index } = reading
  const held = recordsById(model.elements)
  const context = {
    decisions,
    today,
    element: (id: string) => gateElement(held.get(id), index),
    unported: () => unplannedPorts(portsOf(model, plan)).length,
  }
  return transitionsFrom(plan.status).flatMap((to) => planGate(plan, to, context) ?? [])
}

/** An element with the days that count for a gate: those of one kept elsewhere are said there. */
export function gateElement(
  element: Element | undefined,
  index: GateReading['index'],
): Pick<Element, 'lifecycleDates'> | undefined {
  if (!element || !isStandIn(element)) return element
  const { lifecycleDates, retired } = index.lookup(element.id) ?? {}
  return {
    lifecycleDates: {
      ...(lifecycleDates?.live !== undefined && { live: lifecycleDates.live }),
      ...(retired !== undefined && { retired }),
    },
  }
}
