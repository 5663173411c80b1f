import { setTestStrength, updateExperiment } from '#renderer/model/analysis/experiments.ts'
import { findSolution, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { solutionList, type Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { personArgument } from '../writes/personArgument.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { wrong } from '../writes/wrong.ts'

/** The solutions that an experiment is to test. */
export function testedSolutions(
  said: readonly string[],
  model: Model,
): { readonly tested: readonly Solution[] } | AgentRefusal {
  const solutions = solutionList(model)
  const tested: Solution[] = []
  for (const each of said) {
    const solution = recordNamed('solution', each, (id) => findSolution(solutions, id))
    if ('refusal' in solution) return solution
    tested.push(solution)
  }
  return { tested }
}

interface SaidDays {
  readonly from?: string | null | undefined
  readonly to?: string | null | undefined
}

/** An empty day takes it off. */
export function wrongDay(days: SaidDays, held: SaidDays): AgentRefusal | undefined {
  const bad = (['from', 'to'] as const).find((field) => days[field] && !isDay(days[field]))
  if (bad) return wrong(`${bad} ${days[bad]} is not yyyy-mm-dd`)
  const { from, to } = { from: days.from ?? held.from, to: days.to ?? held.to }
  const endsFirst = (days.from || days.to) && from && to && to < from
  return endsFirst ? wrong(`to ${to} is before it starts, on ${from}`) : undefined
}

type Strengths = { readonly [solution: string]: CauseStrength | null } | null | undefined

/** The experiment with how firmly it bears on solutions that it tests. */
export function withStrengths(
  experiment: Experiment,
  strengths: Strengths,
  model: Model,
): { readonly experiment: Experiment } | AgentRefusal {
  const solutions = solutionList(model)
  let next = experiment
  for (const [said, strength] of Object.entries(strengths ?? {})) {
    const solution = findSolution(solutions, said)
    if (!solution) return refused('agent.unknownId', `solution ${said}`)
    if (!experiment.tests.includes(solution.id)) {
      const label = formatSolutionNumber(solution.number)
      return wrong(`the experiment does not test ${label}; add it to tests first`)
    }
    const [changed = next] = setTestStrength([next], next.id, solution.id, strength ?? 'normal')
    next = changed
  }
  return { experiment: next }
}

const TEXTS = ['title', 'hypothesis', 'measure', 'where', 'from', 'to', 'result', 'body'] as const

/** The experiment as corrected. A blank text takes a field off that it may lack, and null leaves it. */
export function correctedExperiment(
  held: Experiment,
  args: CallArguments<'experiment.update'>,
  view: WriteView,
): { readonly experiment: Experiment } | AgentRefusal {
  const { by, tests, strength } = args
  const person = personArgument(by, view, 'by')
  if ('refusal' in person) return person
  const blank = (['title', 'hypothesis'] as const).find((field) => args[field]?.trim() === '')
  if (blank) return wrong(`"${blank}" must not be blank`)
  const badDay = wrongDay(args, held)
  if (badDay) return badDay
  const testing = tests ? testedSolutions(tests, view.model) : undefined
  if (testing && 'refusal' in testing) return testing

  const [updated = held] = updateExperiment([held], held.id, {
    ...Object.fromEntries(
      TEXTS.flatMap((field) => (typeof args[field] === 'string' ? [[field, args[field]]] : [])),
    ),
    ...(by !== undefined && by !== null && { by: person.person }),
    ...(testing && { tests: testing.tested.map(({ id }) => id) }),
  })
  return withStrengths(updated, strength, view.model)
}
