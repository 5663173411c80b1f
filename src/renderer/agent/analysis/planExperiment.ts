import { newExperiment } from '#renderer/model/analysis/experiments.ts'
import { formatSolutionNumber, nextExperimentNumber } from '#renderer/model/analysis/labels.ts'
import { mayPlanExperiment, planExperiment as planned } from '#renderer/model/analysis/solutions.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { experimentList, type Model, solutionList } from '#renderer/model/kinds/workingModel.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { personArgument } from '../writes/personArgument.ts'
import { wrong } from '../writes/wrong.ts'
import { experimentSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { testedSolutions, withStrengths, wrongDay } from './recordEdits.ts'
import { reopenHint } from './solutionRules.ts'

export function planExperiment(
  args: CallArguments<'experiment.plan'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { makeId, model, today, translate: t } = view
  const [title, hypothesis] = [args.title?.trim(), args.hypothesis?.trim()]
  if (!title) return wrong('"title" must not be blank')
  if (!hypothesis) return wrong('"hypothesis" must not be blank')
  const testing = testedSolutions(args.tests ?? [], model)
  if ('refusal' in testing) return testing
  if (testing.tested.length === 0) return wrong('"tests" must name a solution')
  const closed = testing.tested.find((solution) => !mayPlanExperiment(solution))
  if (closed) return wrong(notYet(closed, model))
  const badDay = wrongDay(args, { from: today })
  if (badDay) return badDay
  const person = personArgument(args.by, view, 'by')
  if ('refusal' in person) return person

  const work = { solutions: solutionList(model), experiments: experimentList(model) }
  const made = newExperiment({
    id: makeId('ex'),
    number: nextExperimentNumber(work.experiments),
    title,
    hypothesis,
    tests: testing.tested.map(({ id }) => id),
    measure: args.measure ?? undefined,
    where: args.where ?? undefined,
    by: person.person,
    from: args.from || today,
    to: args.to ?? undefined,
    ...(args.body && { body: args.body }),
    t,
  })
  const weighed = withStrengths(made, args.strength, model)
  if ('refusal' in weighed) return weighed
  return changeAnalysis(view, planned(work, weighed.experiment, today), experimentSaid(made.id))
}

const WAY_ON: Partial<Record<Solution['state'], string>> = {
  idea: ' Answer its gate and move it to shaped first.',
  proven: ' Move it back to testing first, which says its proof is being tested again.',
  dropped: ' Restore it first.',
}

function notYet(solution: Solution, model: Model): string {
  const { number, state } = solution
  const wayOn = WAY_ON[state] ?? reopenHint(solution, model)
  return `${formatSolutionNumber(number)} is ${state}: an experiment is planned for a shaped or testing solution.${wayOn}`
}
