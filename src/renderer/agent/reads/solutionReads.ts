import {
  findCause,
  findExperiment,
  findSolution,
  formatSolutionNumber,
} from '#renderer/model/analysis/labels.ts'
import { solutionPhase } from '#renderer/model/analysis/solutionResults.ts'
import { alternatives, isLive } from '#renderer/model/analysis/solutions.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { experimentLine, solutionLine } from './analysisLines.ts'
import { solutionFacts } from './solutionFacts.ts'

export function solutionsList(
  { phase, causeId, includeDropped }: CallArguments<'solutions.list'>,
  view: ReadView,
): AgentAnswer {
  const facts = solutionFacts(view)
  const cause = causeId ? recordNamed('cause', causeId, (said) => findCause(facts.causes, said)) : undefined
  if (cause && 'refusal' in cause) return cause

  const listed = [...facts.solutions.values()].filter(
    (solution) =>
      (isLive(solution) || includeDropped || phase === 'dropped') &&
      (!phase || solutionPhase(solution, facts.plans) === phase) &&
      (!cause || solution.addresses.some(({ id }) => id === cause.id)),
  )
  return json({ solutions: listed.map((solution) => solutionLine(solution, facts)) })
}

export function solutionRead({ id }: CallArguments<'solution.read'>, view: ReadView): AgentAnswer {
  const facts = solutionFacts(view)
  const solutions = [...facts.solutions.values()]
  const solution = recordNamed('solution', id, (said) => findSolution(solutions, said))
  if ('refusal' in solution) return solution
  const { body, history } = solution
  return json({
    ...solutionLine(solution, facts),
    alternatives: alternatives(solution, solutions).map((other) => ({
      id: other.id,
      label: formatSolutionNumber(other.number),
      title: other.title,
      phase: solutionPhase(other, facts.plans),
      dropNote: other.dropNote,
    })),
    body,
    history,
  })
}

export function experimentsList(
  { outcome, solutionId }: CallArguments<'experiments.list'>,
  view: ReadView,
): AgentAnswer {
  const facts = solutionFacts(view)
  const solution = solutionId
    ? recordNamed('solution', solutionId, (said) => findSolution([...facts.solutions.values()], said))
    : undefined
  if (solution && 'refusal' in solution) return solution

  const listed = facts.experiments.filter(
    (experiment) =>
      (!outcome || experiment.outcome === outcome) && (!solution || experiment.tests.includes(solution.id)),
  )
  return json({ experiments: listed.map((experiment) => experimentLine(experiment, facts)) })
}

export function experimentRead({ id }: CallArguments<'experiment.read'>, view: ReadView): AgentAnswer {
  const facts = solutionFacts(view)
  const experiment = recordNamed('experiment', id, (said) => findExperiment(facts.experiments, said))
  if ('refusal' in experiment) return experiment
  return json({ ...experimentLine(experiment, facts), body: experiment.body })
}
