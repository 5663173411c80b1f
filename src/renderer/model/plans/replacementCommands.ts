import type { Command } from '../commands/command.ts'
import { phaseAt } from '../elements/liveness.ts'
import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import type { LifecycleDates } from '../kinds/lifecycle.ts'
import { personRefOf } from '../kinds/personReference.ts'
import type { PersonReference } from '../kinds/personReference.ts'
import { placedNode } from '../kinds/placements.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { dayBefore, isDay } from '../kinds/storedDays.ts'
import type { PlannedElement, Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { drawnBeside } from './drawnBeside.ts'

/** Applications that another one takes over from, first beside them and then in their place. */
export interface Replacement {
  readonly from: readonly (PlannedElement & { readonly role: 'retires' | 'changes' })[]
  readonly to: { readonly elementId: string } | { readonly name: string }
  /** The day on which the new one goes live beside the old. */
  readonly shadowFrom: string
  /** The day on which the old ones retire. */
  readonly cutover: string
  readonly words: {
    readonly planTitle: string
    readonly tapLabel: string
    readonly shadowMilestone: string
    readonly cutoverMilestone: string
    readonly body: string
    readonly owner?: PersonReference | undefined
  }
}

interface NewIds {
  element(name: string): string
  connection(): string
  /** The plan's own. */
  readonly transition: string
}

export function replacementCommands(
  model: StoredModel,
  { from, to, shadowFrom, cutover, words }: Replacement,
  ids: NewIds,
  planNumber: number,
): { readonly commands: readonly Command[]; readonly planId: string; readonly toId: string } {
  const held = recordsById(model.elements)
  const leaving = from.filter(({ elementId }) => held.has(elementId))
  const seed = held.get(leaving[0]?.elementId ?? '')
  const successor =
    'elementId' in to
      ? { id: to.elementId, commands: goingLive(held.get(to.elementId), shadowFrom) }
      : newSuccessor(model, seed, { id: ids.element(to.name), name: to.name, live: shadowFrom })

  const plan: Transition = {
    id: ids.transition,
    number: planNumber,
    title: words.planTitle,
    status: 'draft',
    from: shadowFrom,
    to: cutover,
    ...ownerOf(words.owner),
    elements: [...leaving, { elementId: successor.id, role: 'introduces' }],
    decisions: [],
    milestones: [
      { date: shadowFrom, name: words.shadowMilestone },
      { date: cutover, name: words.cutoverMilestone },
    ],
    body: words.body,
  }
  const tapsUntil = dayBefore(cutover)
  const commands = leaving.flatMap(({ elementId, role }): Command[] => {
    const patch = {
      lifecycleDates: retirementDates(held.get(elementId), shadowFrom, cutover),
      successorId: successor.id,
    }
    const tap: Relation = {
      id: ids.connection(),
      type: 'flow',
      sourceId: elementId,
      targetId: successor.id,
      label: words.tapLabel,
      isBidirectional: false,
      lineStyle: 'dashed',
      validFrom: shadowFrom,
      validUntil: tapsUntil,
    }
    return [
      ...(role === 'retires' ? [{ type: 'element.update', id: elementId, patch }] : []),
      // Where the old ones retire at once, there is no time in which anything could be tapped.
      ...(tapsUntil < shadowFrom ? [] : [{ type: 'relation.create', relation: tap }]),
    ]
  })
  return {
    commands: [...successor.commands, ...commands, { type: 'transition.add', transition: plan }],
    planId: plan.id,
    toId: successor.id,
  }
}

/** The dates of an application that another one replaces. One that is phased out by then stays so since its own day. */
export function retirementDates(
  element: Element | undefined,
  shadowFrom: string,
  cutover: string,
): LifecycleDates {
  const { retired: _postponed, ...dates } = element?.lifecycleDates ?? {}
  const isPhasedOut = element && phaseAt({ ...element, lifecycleDates: dates }, shadowFrom) === 'retiring'
  return { ...dates, ...(!isPhasedOut && { retiring: shadowFrom }), retired: cutover }
}

function ownerOf(said: PersonReference | undefined): Pick<Transition, 'owner'> {
  const owner = personRefOf(said)
  return owner === undefined ? {} : { owner }
}

/** One that runs already goes on running. The dates of one that another scope keeps are that scope's to say. */
export function goesLiveWith(successor: Element): boolean {
  return successor.lifecycle === 'planned' && !isStandIn(successor) && !isDay(successor.lifecycleDates?.live)
}

function goingLive(element: Element | undefined, live: string): readonly Command[] {
  if (!element || !goesLiveWith(element)) return []
  const patch = { lifecycleDates: { ...element.lifecycleDates, live } }
  return [{ type: 'element.update', id: element.id, patch }]
}

/** A new application like the first that goes, beside it on every board. */
function newSuccessor(
  model: StoredModel,
  seed: Element | undefined,
  { id, name, live }: { readonly id: string; readonly name: string; readonly live: string },
): { readonly id: string; readonly commands: readonly Command[] } {
  const element: Element = {
    id,
    kind: seed?.kind ?? 'application',
    name,
    lifecycle: 'planned',
    lifecycleDates: { live },
    isManaged: seed?.isManaged ?? true,
    aspects: {},
    ...(seed?.category !== undefined && { category: seed.category }),
    ...(seed?.parentId !== undefined && { parentId: seed.parentId }),
  }
  const withIt = { ...model, elements: [...model.elements, element] }
  const places = model.diagrams.flatMap((diagram) => {
    const card = seed && placedNode(diagram, seed.id)
    return card ? drawnBeside({ model: withIt, diagram }, card, element) : []
  })
  return { id, commands: [{ type: 'element.create', element }, ...places] }
}
