import type { RecordAddress, ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { causeLabel, formatObservationNumber, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { analysisIn } from '#renderer/model/repositories/analysisLists.ts'

import type { ReadView } from '../session/toolView.ts'

/**
 * What every scope found out: the one of the call as it is now, and the others as they were last stored. Only the
 * comments of the first are among it.
 */
export function analysesSeen({ scope, model, tree }: ReadView): readonly ScopeAnalysis[] {
  const index = tree.index()
  const held = new Map(index.analyses().map((analysis) => [analysis.scope, analysis]))
  return [
    { scope, ...analysisIn(model) },
    ...index
      .scopes()
      .filter((path) => path !== scope)
      .map(
        (path) =>
          held.get(path) ?? { scope: path, observations: [], causes: [], solutions: [], experiments: [] },
      ),
  ]
}

/** A record with what people call it, as far as it is there. */
export function named({ scope, id }: RecordAddress, scopes: readonly ScopeAnalysis[]): object {
  const lists = scopes.find((each) => each.scope === scope)
  const observation = lists?.observations.find((each) => each.id === id)
  if (observation) {
    return { scope, id, label: formatObservationNumber(observation.number), title: observation.title }
  }
  const cause = lists?.causes.find((each) => each.id === id)
  if (cause) return { scope, id, label: causeLabel(cause), title: cause.title }
  const solution = lists?.solutions.find((each) => each.id === id)
  return solution
    ? { scope, id, label: formatSolutionNumber(solution.number), title: solution.title }
    : { scope, id }
}

/** The label of a record, or its id where it is not there, with its scope. */
export function placeSaid(at: RecordAddress, scopes: readonly ScopeAnalysis[], where: string): string {
  const { label = at.id } = named(at, scopes) as { readonly label?: string }
  return `${label} in ${where}`
}
