import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { decisionBody } from '#renderer/model/analysis/decisionBody.ts'
import { decisionHolds, linkRecord, planHolds } from '#renderer/model/analysis/solutions.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { replacement } from '#renderer/model/commands/recordChanges.ts'
import { newAdr, nextAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { decisionList, solutionsOf, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import { analysisIn } from '#renderer/model/repositories/analysisLists.ts'
import { landStep } from '#renderer/session/landStep.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { RecordSteps } from './readers/readerContext.ts'

/** What comes of a solution: the decision about it and the plan that builds it, to which these lead. */
export function useWhatFollows(): Pick<RecordSteps, 'onDecide' | 'onStartPlan'> {
  const { t } = useStrings()
  const { dispatch, indexed, readOnly } = useScopeSession()
  const { moves, props, todayDay: today } = useParts()
  const { makeId } = props
  const { go } = moves
  return useMemo(() => {
    if (readOnly) return {}
    /** Adds what came of a solution, which then names it, and opens it. */
    const follow = (solution: Solution, field: 'decision' | 'plan', id: string, add: Command) => {
      const [next] = linkRecord([solution], solution.id, field, id, today)
      const linked = plainCommands('solutions').update(solution.id, replacement(solution, next!))
      if (landStep({ dispatch }, [add, linked]))
        go({ page: field === 'plan' ? 'plan' : 'decisions', id }, { over: true })
    }
    return {
      onDecide(solutionId) {
        const model = indexed()
        const solution = solutionsOf(model).get(solutionId)
        const decisions = decisionList(model)
        if (!solution || decisionHolds(solution, decisions)) return
        const { title } = solution
        const id = makeId('adr')
        const decision = {
          ...newAdr({ id, number: nextAdrNumber(decisions), title, date: today, t }),
          body: decisionBody(solution, analysisIn(model), t),
        }
        follow(solution, 'decision', id, plainCommands('decisions').add(decision))
      },
      onStartPlan(solutionId) {
        const model = indexed()
        const solution = solutionsOf(model).get(solutionId)
        const plans = transitionList(model)
        if (!solution || planHolds(solution, plans)) return
        const { title, decision } = solution
        const id = makeId('tr')
        const plan = newPlan({ id, title, decisions: decision === undefined ? [] : [decision] }, plans, t)
        follow(solution, 'plan', id, plainCommands('transitions').add(plan))
      },
    }
  }, [readOnly, dispatch, indexed, makeId, today, t, go])
}
