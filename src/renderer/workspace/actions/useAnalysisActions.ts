import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { decisionsChanged } from '#renderer/model/allCommands/listsToCommands.ts'
import { decisionBody } from '#renderer/model/analysis/decisionBody.ts'
import { decisionHolds, linkRecord, planHolds } from '#renderer/model/analysis/solutions.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { replacement } from '#renderer/model/commands/recordChanges.ts'
import { newAdr, nextAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { decisionList, solutionsOf, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import { analysisIn } from '#renderer/model/repositories/landBelow.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { landStep } from './landStep.ts'

export type AnalysisActions = ReturnType<typeof analysisActions>

/** What the pages of decisions and observations change in the open scope, each as one step. */
export function useAnalysisActions(): AnalysisActions {
  const { t } = useStrings()
  const { dispatch, indexed } = useScopeSession()
  const { props, todayDay: today } = useParts()
  const { makeId } = props
  return useMemo(
    () => analysisActions({ session: { dispatch, indexed }, makeId, today, t }),
    [dispatch, indexed, makeId, today, t],
  )
}

interface AnalysisGiven {
  readonly session: Pick<ModelSession, 'dispatch' | 'indexed'>
  readonly makeId: (prefix: string) => string
  readonly today: string
  readonly t: Translate
}

function analysisActions({ session, makeId, today, t }: AnalysisGiven) {
  /** Adds what came of a solution, which then names it. */
  const linkTo = (solution: Solution, field: 'decision' | 'plan', id: string) => {
    const [next] = linkRecord([solution], solution.id, field, id, today)
    return plainCommands('solutions').update(solution.id, replacement(solution, next!))
  }

  return {
    /**
     * Given the decisions as they stand now, `change` answers all of them as they should become, or nothing where
     * that can no longer be. Answers whether they have become so; a refusal the person has then been told.
     */
    onDecisionsChange(change: (held: readonly Decision[]) => readonly Decision[] | undefined): boolean {
      const model = session.indexed()
      const next = change(decisionList(model))
      return next !== undefined && landStep(session, decisionsChanged(model, next))
    },
    /** Drafts the decision about a solution; answers its id once it is written. */
    onDecideSolution(id: string): string | undefined {
      const model = session.indexed()
      const solution = solutionsOf(model).get(id)
      const decisions = decisionList(model)
      if (!solution || decisionHolds(solution, decisions)) return undefined
      const decision = {
        ...newAdr({
          id: makeId('adr'),
          number: nextAdrNumber(decisions),
          title: solution.title,
          date: today,
          t,
        }),
        body: decisionBody(solution, analysisIn(model), t),
      }
      const commands = [plainCommands('decisions').add(decision), linkTo(solution, 'decision', decision.id)]
      return landStep(session, commands) ? decision.id : undefined
    },
    /** Begins the plan that builds a solution; answers its id once it is written. */
    onStartSolutionPlan(id: string): string | undefined {
      const model = session.indexed()
      const solution = solutionsOf(model).get(id)
      const plans = transitionList(model)
      if (!solution || planHolds(solution, plans)) return undefined
      const { title, decision } = solution
      const plan = newPlan(
        { id: makeId('tr'), title, decisions: decision === undefined ? [] : [decision] },
        plans,
        t,
      )
      const commands = [plainCommands('transitions').add(plan), linkTo(solution, 'plan', plan.id)]
      return landStep(session, commands) ? plan.id : undefined
    },
  }
}
