import { given } from '#shared/given.ts'

import type { DiagramDefinition } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { childrenInOrder } from './functionTree.ts'

/** A journey as a sheet draws it: its phases across, and a lane for each actor who takes steps. */
export interface SheetJourney {
  readonly element: Element
  readonly phases: readonly Element[]
  /** The first is that of the steps that nobody in particular takes. */
  readonly lanes: readonly JourneyLane[]
}

export interface JourneyLane {
  readonly actorId?: string
  /** Absent where the scope does not hold the actor. */
  readonly actor?: Element
  /** The first and the last phase in which the lane has steps. */
  readonly fork?: string
  readonly join?: string
  /** One for each phase. */
  readonly cells: readonly LaneCell[]
}

interface LaneCell {
  readonly phaseId: string
  readonly steps: readonly JourneyStep[]
  readonly inSpan: boolean
  /** The lane has steps before and after this phase, and none in it. */
  readonly passThrough: boolean
}

export interface JourneyStep {
  readonly element: Element
  /** Taken by somebody outside the organisation. */
  readonly outside: boolean
}

/** Whether a lane passes through a phase where the common lane, above it, has steps that it shares. */
export function sharesSteps(lane: JourneyLane, common: JourneyLane | undefined, at: number): boolean {
  const shared = common?.cells[at]?.steps ?? []
  return lane !== common && lane.cells[at]?.passThrough === true && shared.length > 0
}

interface Phase {
  readonly id: string
  readonly steps: readonly Element[]
}

/** Nothing where the sheet draws no journey, or one that is gone. */
export function journeyOf(
  { elements, relations }: { readonly elements: readonly Element[]; readonly relations: readonly Relation[] },
  { journeyId, lanes: laneOrder = [] }: Pick<DiagramDefinition, 'journeyId' | 'lanes'>,
): SheetJourney | undefined {
  const held = recordsById(elements)
  const element = held.get(journeyId ?? '')
  if (!element) return undefined

  const elementsOfPhases = childrenInOrder(elements, element.id)
  const phases = elementsOfPhases.map(({ id }) => ({ id, steps: childrenInOrder(elements, id) }))
  const inUse = phases.flatMap(({ steps }) => steps.flatMap(({ lane }) => lane ?? []))
  const outsiders = new Set(
    elements.flatMap(({ id, kind, outside }) => (kind === 'actor' && outside ? [id] : [])),
  )
  const takenOutside = new Set(
    relations.flatMap(({ type, sourceId, targetId }) =>
      type === 'assigned' && outsiders.has(sourceId) ? [targetId] : [],
    ),
  )
  const stepOf = (step: Element): JourneyStep => ({
    element: step,
    outside: outsiders.has(step.lane ?? '') || takenOutside.has(step.id),
  })
  return {
    element,
    phases: elementsOfPhases,
    lanes: [undefined, ...new Set([...laneOrder, ...inUse])].map((actorId) => ({
      ...given({ actorId, actor: held.get(actorId ?? '') }),
      ...laneOf(actorId, phases, stepOf),
    })),
  }
}

function laneOf(
  actorId: string | undefined,
  phases: readonly Phase[],
  stepOf: (step: Element) => JourneyStep,
): Pick<JourneyLane, 'cells' | 'fork' | 'join'> {
  const taken = phases.map(({ steps }) => steps.filter(({ lane }) => lane === actorId))
  const first = taken.findIndex((steps) => steps.length > 0)
  const last = taken.findLastIndex((steps) => steps.length > 0)
  return {
    ...given({ fork: phases[first]?.id, join: phases[last]?.id }),
    cells: phases.map(({ id: phaseId }, at) => {
      const steps = (taken[at] ?? []).map(stepOf)
      const inSpan = first >= 0 && at >= first && at <= last
      return { phaseId, steps, inSpan, passThrough: inSpan && steps.length === 0 }
    }),
  }
}
