import { decisionBody } from '#renderer/model/analysis/decisionBody.ts'
import { decisionHolds, linkRecord, planHolds } from '#renderer/model/analysis/solutions.ts'
import { formatAdrNumber, newAdr, nextAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { decisionList, solutionList, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { analysisIn } from '#renderer/model/repositories/analysisLists.ts'

import type { CallArguments } from '../calls/call.ts'
import { wrong } from '../writes/wrong.ts'
import { solutionSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { onSolution } from './onRecord.ts'

/** Proposes the decision record about a solution, which then rests on it. */
export const decideSolution = onSolution<CallArguments<'solution.decide'>>((held, { body }, view) => {
  const { makeId, model, today: date, translate: t } = view
  const { id, title } = held
  const decisions = decisionList(model)
  if (decisionHolds(held, decisions)) return wrong(`${id} already rests on ${held.decision}`)

  const drafted = newAdr({ id: makeId('adr'), number: nextAdrNumber(decisions), title, date, t })
  const decision = { ...drafted, body: body?.trim() ? body : decisionBody(held, analysisIn(model), t) }
  const { number, status } = decision
  return changeAnalysis(
    view,
    { solutions: linkRecord(solutionList(model), id, 'decision', decision.id, date) },
    (after) => ({
      ...solutionSaid(id)(after),
      proposed: { id: decision.id, label: formatAdrNumber(number), status },
    }),
    [{ type: 'decision.add', decision }],
  )
})

/** Begins the plan that builds an adopted solution. */
export const planSolution = onSolution<CallArguments<'solution.plan'>>((held, _args, view) => {
  const { makeId, model, today: date, translate: t } = view
  const { id, title, state, decision } = held
  if (state !== 'adopted') return wrong(`${id} is ${state}: a plan builds an adopted solution`)
  const plans = transitionList(model)
  if (planHolds(held, plans)) return wrong(`${id} is built by ${held.plan} already`)

  const decisions = decision === undefined ? [] : [decision]
  const transition = newPlan({ id: makeId('tr'), title, decisions }, plans, t)
  return changeAnalysis(
    view,
    { solutions: linkRecord(solutionList(model), id, 'plan', transition.id, date) },
    (after) => ({
      ...solutionSaid(id)(after),
      started: { id: transition.id, label: transitionLabel(transition), status: transition.status },
    }),
    [{ type: 'transition.add', transition }],
  )
})
