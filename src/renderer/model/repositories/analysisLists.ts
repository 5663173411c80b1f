import { apply } from '../allCommands/applyCommand.ts'
import {
  causesToCommands,
  citationsToCommands,
  commentsToCommands,
  experimentsToCommands,
  observationsToCommands,
  solutionsToCommands,
} from '../allCommands/listsToCommands.ts'
import type { ScopeAnalysis } from '../analysis/analysisWork.ts'
import { type Command, transaction } from '../commands/command.ts'
import {
  causeList,
  citationList,
  commentList,
  experimentList,
  type Model,
  observationList,
  solutionList,
} from '../kinds/workingModel.ts'

export type AnalysisLists = Omit<ScopeAnalysis, 'scope'>

export function analysisIn(model: Model): Required<AnalysisLists> {
  return {
    observations: observationList(model),
    causes: causeList(model),
    solutions: solutionList(model),
    experiments: experimentList(model),
    comments: commentList(model),
    citations: citationList(model),
  }
}

/** The one command that takes a model to these lists. Comments and citations that are not told stay as they are. */
export function stepFor(model: Model, work: AnalysisLists): Command | undefined {
  const records = [
    ...observationsToCommands(model, work.observations),
    ...causesToCommands(model, work.causes),
    ...solutionsToCommands(model, work.solutions),
    ...experimentsToCommands(model, work.experiments),
  ]
  // A record that goes takes its comments and citations along, and what is gone cannot be taken out again.
  const answer = apply(model, transaction(records))
  const left = answer.ok ? answer.model : model
  const commands = [
    ...records,
    ...(work.comments ? commentsToCommands(left, work.comments) : []),
    ...(work.citations ? citationsToCommands(left, work.citations) : []),
  ]
  return commands.length > 1 ? transaction(commands) : commands[0]
}
