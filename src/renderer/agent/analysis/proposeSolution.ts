import { nextSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { defaultStrength, newSolution } from '#renderer/model/analysis/solutions.ts'
import type { SolutionAddress } from '#renderer/model/kinds/solution.ts'
import { causeList, solutionList } from '#renderer/model/kinds/workingModel.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'
import { solutionSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { causeNamed, notRoot } from './solutionRules.ts'

export function proposeSolution(
  args: CallArguments<'solution.propose'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { makeId, model, today: date, translate: t } = view
  const title = args.title?.trim()
  if (!title) return wrong('"title" must not be blank')
  const addresses = new Map<string, SolutionAddress>()
  for (const said of args.addresses ?? []) {
    const cause = causeNamed(said.id, model)
    if ('refusal' in cause) return cause
    const refusal = notRoot(cause, model)
    if (refusal) return refusal
    const { id } = cause
    addresses.set(id, { id, strength: said.strength ?? defaultStrength(id, causeList(model)) })
  }

  const solutions = solutionList(model)
  const solution = newSolution({
    id: makeId('so'),
    number: nextSolutionNumber(solutions),
    title,
    date,
    addresses: [...addresses.values()],
    ...(args.body && { body: args.body }),
    t,
  })
  return changeAnalysis(view, { solutions: [...solutions, solution] }, solutionSaid(solution.id))
}
