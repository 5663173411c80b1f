import { ShellError } from '#shared/words/shellError.ts'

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
  fromArrays,
  type Model,
  observationList,
  solutionList,
} from '../kinds/workingModel.ts'
import { changeScope } from './changeScopes.ts'
import { holdWrite } from './holdWrite.ts'
import { refusedBy } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'

export type AnalysisLists = Omit<ScopeAnalysis, 'scope'>

/** The lists of a scope as they should become; nothing where nothing is to be done. */
export type ChangeBelow = (
  lists: Pick<AnalysisLists, 'causes' | 'experiments' | 'observations' | 'solutions'>,
) => AnalysisLists | undefined

/** "readOnly", "unchanged", "gone", "refused", "partial", or the text key of a refusal. */
export interface LandingRefused {
  readonly ok: false
  readonly reason: string
  /** Why the change itself would not be made. */
  readonly refused?: string
  /** The scope that stood in the way. */
  readonly scope?: string
  /** The scopes that were written all the same. */
  readonly changed?: readonly string[]
}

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

/** Changes the analysis of a scope that is not open. */
export async function landBelow(
  scopes: ScopeRepository,
  path: string,
  change: ChangeBelow,
): Promise<{ readonly ok: true } | LandingRefused> {
  let step: Command | undefined
  const write = changeScope(scopes, path, (scope) => {
    const model = fromArrays(scope.model)
    const { observations, causes, solutions, experiments } = analysisIn(model)
    const next = change({ observations, causes, solutions, experiments })
    step = next && stepFor(model, next)
    return step && [step]
  })
  try {
    const isThere = await holdWrite(scopes, write)
    if (isThere && step) return { ok: true }
    return isThere ? { ok: false, reason: 'unchanged' } : { ok: false, reason: 'gone', scope: path }
  } catch (cause) {
    const refusal = landingRefusalOf(cause)
    if (refusal) return refusal
    throw cause
  }
}

/** What a failed write answers, where the failure is a refusal that a person can understand. */
export function landingRefusalOf(cause: unknown): LandingRefused | undefined {
  if (!(cause instanceof ShellError)) return undefined
  const { key } = cause
  const isRefusal = key === 'shell.scopeReadOnly' || key.startsWith('command.')
  const reason = key === 'shell.scopeGone' ? 'gone' : isRefusal ? key : undefined
  return reason === undefined ? undefined : refusedBy(cause, reason)
}
