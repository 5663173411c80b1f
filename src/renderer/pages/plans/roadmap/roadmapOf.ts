import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { addDays, isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { transitionDays } from '#renderer/model/plans/planDays.ts'
import type { Initiative } from '#renderer/model/treeIndex/treeIndex.ts'
import { byId, byName } from '#shared/order.ts'

import { dayNumber, FAR_DAY } from '../timeAxis/dayNumbers.ts'
import { type LifecycleSpan, lifecycleDaysOf, spansFor } from './lifecycleSpans.ts'

/** What the roadmap of one scope shows. */
export interface RoadmapReading {
  readonly from: string
  readonly to: string
  readonly tracks: readonly ElementTrack[]
  readonly relations: readonly ConnectionTrack[]
  readonly transitions: readonly Transition[]
}

export type TrackedElement = Initiative['elements'][number]

export interface ElementTrack {
  readonly element: TrackedElement
  readonly spans: readonly LifecycleSpan[]
  /** The plan that brings it in, where only a scope below keeps it. */
  readonly below?: { readonly scope: string; readonly planId: string }
}

export interface ConnectionTrack {
  readonly relation: Relation
  readonly sourceName: string
  readonly targetName: string
}

type Read = Pick<StoredModel, 'elements' | 'relations' | 'transitions'>

export function roadmapOf(
  { elements, relations, transitions = [] }: Read,
  today: string,
  below: readonly Initiative[] = [],
): RoadmapReading {
  const dated = new Map<string, Omit<ElementTrack, 'spans'>>()
  const track = (element: TrackedElement, from?: ElementTrack['below']) => {
    if (dated.has(element.id) || lifecycleDaysOf(element).length === 0) return
    dated.set(element.id, { element, ...(from && { below: from }) })
  }
  elements.forEach((element) => track(element))
  for (const { scope, transition, elements: theirs } of below) {
    for (const element of theirs) track(element, { scope, planId: transition.id })
  }

  const windowed = relations.filter(({ validFrom, validUntil }) => isDay(validFrom) || isDay(validUntil))
  const { from, to } = rangeOf(
    [
      ...Array.from(dated.values(), ({ element }) => lifecycleDaysOf(element)).flat(),
      ...windowed.flatMap(({ validFrom = '', validUntil = '' }) => [validFrom, validUntil]),
      ...[...transitions, ...below.map(({ transition }) => transition)].flatMap(transitionDays),
    ],
    today,
  )
  const held = recordsById(elements)
  const nameOf = (id: string) => held.get(id)?.name ?? id
  return {
    from,
    to,
    tracks: Array.from(dated.values(), (each) => ({ ...each, spans: spansFor(each.element, from) })).toSorted(
      (one, other) =>
        byId(firstChange(one, from), firstChange(other, from)) ||
        byName(one.element.name, other.element.name),
    ),
    relations: windowed
      .toSorted((one, other) => byId(opening(one), opening(other)) || byId(one.id, other.id))
      .map((relation) => ({
        relation,
        sourceName: nameOf(relation.sourceId),
        targetName: nameOf(relation.targetId),
      })),
    transitions,
  }
}

const firstChange = ({ spans }: ElementTrack, first: string) => spans[1]?.from ?? first

const opening = ({ validFrom, validUntil = '' }: Relation) => (isDay(validFrom) ? validFrom : validUntil)

/** The first and the last of these days with a month around them, or half a year where they lie close together. */
export function rangeOf(
  days: readonly string[],
  today: string,
): { readonly from: string; readonly to: string } {
  const near = [...days.filter((day) => isDay(day) && day < FAR_DAY), today].toSorted()
  const [first = today] = near
  const last = near.at(-1) ?? today
  return dayNumber(last) - dayNumber(first) < 60
    ? { from: monthsFrom(today, -6), to: monthsFrom(today, 6) }
    : { from: monthsFrom(first, -1), to: monthsFrom(last, 1) }
}

/** A day that the month lacks runs on into the next one. */
function monthsFrom(day: string, months: number): string {
  const [year, month, dayOfMonth] = day.split('-').map(Number) as [number, number, number]
  const date = new Date(0)
  date.setUTCFullYear(year, month - 1 + months, dayOfMonth)
  return addDays('1970-01-01', date.getTime() / (24 * 60 * 60 * 1000))
}
