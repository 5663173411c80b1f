import { observationsBelow, solutionPlanOf } from '#renderer/model/analysis/solutionResults.ts'
import {
  causeList,
  decisionsOf,
  experimentList,
  observationList,
  solutionsOf,
  transitionList,
  transitionsOf,
} from '#renderer/model/kinds/workingModel.ts'

import type { ReadView } from '../session/toolView.ts'

export type SolutionFacts = ReturnType<typeof solutionFacts>

/** What the lines of solutions and experiments are told from, read once for a call. */
export function solutionFacts({ scope, model, tree }: Pick<ReadView, 'model' | 'scope' | 'tree'>) {
  return {
    solutions: solutionsOf(model),
    causes: causeList(model),
    experiments: experimentList(model),
    observations: observationList(model),
    below: observationsBelow(tree.index().analysisBelow(scope)),
    decisions: decisionsOf(model),
    transitions: transitionsOf(model),
    plans: transitionList(model).map(solutionPlanOf),
  }
}
