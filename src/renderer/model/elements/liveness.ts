import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import type { Element } from '../kinds/element.ts'
import { DATED_PHASES, type LifecyclePhase } from '../kinds/lifecycle.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { relationLiveAt } from './relationLiveAt.ts'
import { isStandIn } from './standIns.ts'

type Lifecycle = Pick<Element, 'lifecycle' | 'lifecycleDates'>

/** What is there on a day: lines that hold, between ends that are not gone. */
export interface Liveness {
  /** The line whose days count for a line. */
  windowOf(relation: Relation): Relation
  windowHolds(relation: Relation, day: string): boolean
  goneOn(id: string, day: string): boolean
  /** The first day on which it is known to be gone. */
  goneFrom(id: string): string | undefined
  thereOn(relation: Relation, day: string): boolean
  /** The end that goes while a line with an end day still holds. */
  outlivedEnd(relation: Relation): string | undefined
}

/** The day from which an element that another scope defines is gone. */
export interface Retirements {
  retiredOf?(id: string): string | undefined
}

export function livenessOf(
  { elements, relations }: Pick<StoredModel, 'elements' | 'relations'>,
  { retiredOf }: Retirements = {},
): Liveness {
  const held = recordsById(elements)
  const lines = recordsById(relations)

  function definedHere(id: string): Element | undefined {
    const element = held.get(id)
    return element && !isStandIn(element) ? element : undefined
  }

  function retirementOf(id: string): string | undefined {
    const element = definedHere(id)
    const day = element ? element.lifecycleDates?.retired : retiredOf?.(id)
    return isDay(day) ? day : undefined
  }

  /** A container goes with its application. */
  function withApplication(id: string): readonly string[] {
    const element = held.get(id)
    return element?.kind === 'component' && element.parentId ? [id, element.parentId] : [id]
  }

  function goneOn(id: string, day: string): boolean {
    return withApplication(id).some((each) => {
      const element = definedHere(each)
      if (element) return isGoneOn(element, day)
      const retired = retirementOf(each)
      return retired !== undefined && retired <= day
    })
  }

  function goneFrom(id: string): string | undefined {
    return withApplication(id)
      .flatMap((each) => retirementOf(each) ?? [])
      .toSorted()[0]
  }

  /** A line between containers that says no days has those of the interface on which it lands. */
  function windowOf(relation: Relation): Relation {
    const { refines, validFrom, validUntil } = relation
    const hasDays = isDay(validFrom) || isDay(validUntil)
    return hasDays || refines === undefined ? relation : (lines.get(refines) ?? relation)
  }

  function windowHolds(relation: Relation, day: string): boolean {
    return relationLiveAt(windowOf(relation), day)
  }

  return {
    windowOf,
    windowHolds,
    goneOn,
    goneFrom,
    thereOn: (relation, day) =>
      windowHolds(relation, day) && !goneOn(relation.sourceId, day) && !goneOn(relation.targetId, day),
    outlivedEnd(relation) {
      const window = windowOf(relation)
      if (!isDay(window.validUntil)) return undefined
      const begins = isDay(window.validFrom) ? window.validFrom : ''
      return [relation.sourceId, relation.targetId].find((id) => {
        const gone = goneFrom(id)
        return gone !== undefined && relationLiveAt(window, gone > begins ? gone : begins)
      })
    },
  }
}

/** The recorded phase, held between the last phase whose day has come and the next whose day has not. */
export function phaseAt({ lifecycle, lifecycleDates = {} }: Lifecycle, day: string): LifecyclePhase {
  const place = (phase: LifecyclePhase | undefined) => (phase ? LIFECYCLE_ORDER.indexOf(phase) : -1)
  const dated = DATED_PHASES.filter((phase) => isDay(lifecycleDates[phase]))
  const begun = place(dated.findLast((phase) => lifecycleDates[phase]! <= day))
  const next = place(dated.find((phase) => lifecycleDates[phase]! > day))
  const held = next < 0 ? place(lifecycle) : Math.min(place(lifecycle), next - 1)
  return LIFECYCLE_ORDER[Math.max(begun, held)]!
}

/** The phase on a day, or as recorded. */
export function phaseOn(element: Lifecycle, day: string | undefined): LifecyclePhase {
  return day === undefined ? element.lifecycle : phaseAt(element, day)
}

export function isGoneOn(element: Lifecycle, day: string): boolean {
  return phaseAt(element, day) === 'retired'
}

export const WORST_FIRST = ['retired', 'retiring', 'planned', 'live'] as const satisfies LifecyclePhase[]

export function worstPhase(phases: readonly LifecyclePhase[]): LifecyclePhase | undefined {
  return WORST_FIRST.find((phase) => phases.includes(phase))
}
