import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from '#renderer/model/analysis/labels.ts'
import {
  absorbedBy,
  causeAbsorbedBy,
  mergedInto,
  movedTo,
  toneOf,
} from '#renderer/model/analysis/observationStates.ts'
import { experimentsFor, openItems, solutionGate } from '#renderer/model/analysis/solutionGate.ts'
import {
  seenSinceImplemented,
  solutionPhase,
  solutionQuestions,
} from '#renderer/model/analysis/solutionResults.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'

import type { SolutionFacts } from './solutionFacts.ts'

/** The records of one scope, among which a line finds what explains it and where it went. */
interface Analysis {
  readonly observations: readonly Observation[]
  readonly causes: readonly Cause[]
}

export function observationLine(observation: Observation, { observations, causes }: Analysis): object {
  const { id, number, title, date, where, about = [], by, impact, recordedBy, seen, history } = observation
  const moved = movedTo(history)
  return {
    id,
    label: formatObservationNumber(number),
    title,
    date,
    where,
    ...(about.length > 0 && { about }),
    by,
    impact,
    tone: toneOf(observation),
    recordedBy,
    seen,
    archived: observation.archived,
    noted: observation.noted,
    ...(moved
      ? {
          movedTo: moved.scope,
          movedToLabel: moved.number === undefined ? undefined : formatObservationNumber(moved.number),
        }
      : mergedSaid(absorbedBy(observations, id), history)),
    causes: explainedBy(causes, id).map((cause) => ({
      ...causeNamed(cause),
      strength: cause.explains.find((link) => link.id === id && link.scope === undefined)?.strength,
    })),
  }
}

/** Into which record it went, as the one that took it in says, or else its own history. */
function mergedSaid(
  survivor: { readonly id: string } | undefined,
  history: readonly { readonly kind: string; readonly id?: string; readonly scope?: string }[] = [],
): object {
  const merged = survivor ?? mergedInto(history)
  if (!merged) return {}
  return { mergedInto: merged.id, ...('scope' in merged && { mergedIntoScope: merged.scope }) }
}

const causeNamed = (cause: Cause) => ({ id: cause.id, label: causeLabel(cause), title: cause.title })

export function causeLine(cause: Cause, { observations, causes }: Analysis): object {
  const { state, explains, history } = cause
  return {
    ...causeNamed(cause),
    state,
    root: isRootCause(cause),
    explains: explains.map(({ id, scope, strength }) => {
      const link = { id, scope, strength }
      if (scope !== undefined) return link
      const observation = observations.find((each) => each.id === id)
      if (observation) {
        return { ...link, title: observation.title, label: formatObservationNumber(observation.number) }
      }
      const shallower = causes.find((each) => each.id === id)
      return shallower ? { ...link, ...causeNamed(shallower) } : link
    }),
    explainedBy: explainedBy(causes, cause.id).map(causeNamed),
    ...mergedSaid(causeAbsorbedBy(causes, cause.id), history),
  }
}

export function solutionLine(solution: Solution, facts: SolutionFacts): object {
  const { id, number, title, state, benefit, cost, addresses, validatedWith, attempts } = solution
  const { noneKnown, whyNow, waived, droppedFrom, dropNote } = solution
  const { causes, experiments, below, decisions, transitions, plans } = facts
  const decision = decisions.get(solution.decision ?? '')
  const plan = transitions.get(solution.plan ?? '')
  const gate = solutionGate(solution, { experiments, decisions: [...decisions.values()] })
  const seenSince = seenSinceImplemented(solution, facts, below, plans)
  return {
    id,
    label: formatSolutionNumber(number),
    title,
    state,
    phase: solutionPhase(solution, plans),
    benefit,
    cost,
    addresses: addresses.map((address) => {
      const cause = causes.find((each) => each.id === address.id)
      return { ...address, ...(cause && { ...causeNamed(cause), root: isRootCause(cause) }) }
    }),
    validatedWith,
    attempts,
    noneKnown,
    whyNow,
    waived,
    droppedFrom,
    dropNote,
    experiments: experimentsFor(solution, experiments).map((experiment) => ({
      id: experiment.id,
      label: formatExperimentNumber(experiment.number),
      title: experiment.title,
      outcome: experiment.outcome,
    })),
    decision: solution.decision && {
      id: solution.decision,
      ...(decision && { label: formatAdrNumber(decision.number), status: decision.status }),
    },
    plan: solution.plan && {
      id: solution.plan,
      ...(plan && { label: transitionLabel(plan), status: plan.status }),
    },
    next: gate && { to: gate.to, open: openItems(gate) },
    questions: solutionQuestions(solution, { experiments, causes, plans }),
    ...(seenSince.length > 0 && { seenSinceImplemented: seenSince }),
  }
}

export function experimentLine(
  experiment: Experiment,
  { solutions }: Pick<SolutionFacts, 'solutions'>,
): object {
  const { id, number, title, outcome, hypothesis, measure, where, by, from, to, result, tests } = experiment
  const strengths = new Map(Object.entries(experiment.strength ?? {}))
  return {
    id,
    label: formatExperimentNumber(number),
    title,
    outcome,
    hypothesis,
    measure,
    where,
    by,
    from,
    to,
    result,
    tests: tests.map((test) => {
      const solution = solutions.get(test)
      return {
        id: test,
        strength: strengths.get(test) ?? 'normal',
        ...(solution && {
          label: formatSolutionNumber(solution.number),
          title: solution.title,
          state: solution.state,
        }),
      }
    }),
  }
}
