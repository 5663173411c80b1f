import {
  concludeExperiment,
  experimentMovesFrom,
  removeExperiment,
} from '#renderer/model/analysis/experiments.ts'
import { formatExperimentNumber, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { reopenWithdraws } from '#renderer/model/analysis/solutions.ts'
import { experimentList, solutionList } from '#renderer/model/kinds/workingModel.ts'
import { refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Calls } from '../calls/call.ts'
import { wrong } from '../writes/wrong.ts'
import { experimentSaid, removedSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { onExperiment } from './onRecord.ts'
import { planExperiment } from './planExperiment.ts'
import { correctedExperiment } from './recordEdits.ts'

const updated = onExperiment<CallArguments<'experiment.update'>>((held, args, view) => {
  const corrected = correctedExperiment(held, args, view)
  if ('refusal' in corrected) return corrected
  const experiments = experimentList(view.model).map((each) => (each === held ? corrected.experiment : each))
  return { experiments }
})

const concluded = onExperiment<CallArguments<'experiment.conclude'>>((held, args, view) => {
  const { model, today } = view
  const { id, number, outcome: from } = held
  const { outcome } = args
  const label = formatExperimentNumber(number)
  if (!outcome) return wrong('"outcome" must be said')
  const work = { solutions: solutionList(model), experiments: experimentList(model) }
  const withdrawn = outcome === 'running' ? reopenWithdraws(work, id) : []
  const said = { result: args.result ?? undefined, to: args.to ?? undefined }
  const answer = concludeExperiment(work.experiments, id, outcome, today, said)
  if (answer.ok) {
    return changeAnalysis(view, { experiments: answer.experiments }, (after) => ({
      ...experimentSaid(id)(after),
      ...(withdrawn.length > 0 && {
        proofWithdrawn: withdrawn.map((solution) => formatSolutionNumber(solution.number)),
      }),
    }))
  }
  switch (answer.refusal) {
    case 'missing':
      return refused('agent.unknownId', `experiment ${id}`)
    case 'notAllowed': {
      const start = from === 'planned' ? ' — start it (running) before it is concluded' : ''
      return wrong(
        `${label} is ${from}: from there it moves to ${experimentMovesFrom(from).join(' or ')}${start}`,
      )
    }
    case 'result':
      return wrong(
        '"result" must say what happened, in numbers where there are numbers: a conclusion without one is a click',
      )
    case 'endDay':
      return wrong(`to ${args.to} is not yyyy-mm-dd`)
    case 'endBeforeStart':
      return wrong(`to ${args.to ?? today} is before ${label} started, on ${held.from}`)
  }
})

const removed = onExperiment<CallArguments<'experiment.remove'>>(({ id, number, title }, _args, view) => {
  const experiments = removeExperiment(experimentList(view.model), id)
  return changeAnalysis(view, { experiments }, removedSaid(id, formatExperimentNumber(number), title))
})

export const experimentCalls = {
  'experiment.conclude': { change: concluded },
  'experiment.plan': { change: planExperiment },
  'experiment.remove': { change: removed },
  'experiment.update': { change: updated },
} satisfies Calls
