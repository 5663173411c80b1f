import { liveCauses, rootCauses } from '#renderer/model/analysis/causes.ts'
import { isBright, liveObservations } from '#renderer/model/analysis/observationStates.ts'
import { isLive, rootsWithoutSolution } from '#renderer/model/analysis/solutions.ts'
import type { PlatformTree } from '#renderer/model/elements/hosting.ts'
import { type FindingPage, findingTarget } from '#renderer/model/findings/findingTarget.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Decision, DecisionStatus } from '#renderer/model/kinds/decision.ts'
import type { TransitionStatus } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type DateFinding, findings } from '#renderer/model/plans/dateFindings.ts'
import { unmappedFunctions } from '#renderer/model/sheets/unmappedFunctions.ts'

/** What the pages of a scope hold, as its home counts it. */
export interface OrganisationPages {
  readonly empty: boolean
  readonly business: {
    readonly journeys: number
    readonly areas: number
    readonly functions: number
    readonly stakeholders: number
    /** The top functions of which no scope has taken anything up. */
    readonly unmapped: number
  }
  readonly decisions: { readonly statuses: readonly DecisionStatus[]; readonly latest?: Decision }
  readonly observations: {
    readonly total: number
    readonly bright: number
    readonly causes: readonly Cause['state'][]
    readonly roots: number
    /** The root causes that a live solution addresses. */
    readonly covered: number
    readonly solutions: number
  }
  readonly documentation: { readonly described: number; readonly elements: number }
  readonly roadmap: {
    readonly statuses: readonly TransitionStatus[]
    readonly finding?: DateFinding
    readonly opens?: FindingPage
  }
}

const EMPTY: StoredModel = { name: '', elements: [], relations: [], diagrams: [] }

interface Around {
  readonly today: string
  readonly platformTree?: PlatformTree
  readonly takenUp?: { has(id: string): boolean }
}

export function organisationPages(
  model: StoredModel = EMPTY,
  { today, platformTree, takenUp }: Around,
): OrganisationPages {
  const { elements, relations, diagrams, decisions = [], transitions = [] } = model
  const { observations = [], causes = [], solutions = [] } = model
  const ofKind = (kind: string) => elements.filter((element) => element.kind === kind)
  const top = (kind: string) => ofKind(kind).filter(({ parentId }) => parentId === undefined).length
  const seen = liveObservations(observations)
  const bright = seen.filter(isBright).length
  const roots = rootCauses(causes)
  const latest = decisions.reduce<Decision | undefined>(
    (newest, each) => (newest && newest.number > each.number ? newest : each),
    undefined,
  )
  const isPlanned = elements.length + transitions.length > 0
  const [finding] = isPlanned ? findings({ model, today, platformTree }) : []
  const opens = finding && findingTarget(finding, model)
  const lists = [elements, relations, diagrams, decisions, transitions, observations, causes, solutions]

  return {
    empty: lists.every((list) => list.length === 0),
    business: {
      journeys: top('step'),
      areas: top('function'),
      functions: ofKind('function').length,
      stakeholders: ofKind('actor').length,
      unmapped: unmappedFunctions(elements, takenUp).length,
    },
    decisions: { statuses: decisions.map(({ status }) => status), ...(latest && { latest }) },
    observations: {
      total: seen.length - bright,
      bright,
      causes: liveCauses(causes).map(({ state }) => state),
      roots: roots.length,
      covered: roots.length - rootsWithoutSolution(causes, solutions).length,
      solutions: solutions.filter(isLive).length,
    },
    documentation: {
      described: elements.filter(({ description = '' }) => description.trim() !== '').length,
      elements: elements.length,
    },
    roadmap: {
      statuses: transitions.map(({ status }) => status),
      ...(finding && { finding }),
      ...(opens && { opens }),
    },
  }
}
