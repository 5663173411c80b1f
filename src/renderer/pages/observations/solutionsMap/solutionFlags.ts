/*
 * Works out which cards of the map get a flag and what it says: root causes without a solution,
 * and live solutions that have open questions or whose findings were seen again. Dropped solutions
 * get none.
 */
import {
  observationsBelow,
  seenSinceImplemented,
  solutionQuestions,
} from '#renderer/model/analysis/solutionResults.ts'
import { isLive, rootsWithoutSolution } from '#renderer/model/analysis/solutions.ts'
import { QUESTION_LABEL } from '#renderer/records/recordWords/solutionWords.ts'

import { solutionKey } from '../analysis/recordKeys.ts'
import type { AnalysisRead, RecordWords } from '../readers/readerContext.ts'

/** What wants somebody's eye. */
export interface MapFlag {
  readonly text: string
  /** What was thought to be solved has come back. */
  readonly strong?: true
}

/** By the key of its card. */
export function solutionFlags({
  work,
  below,
  plans,
  nameOf,
  t,
}: AnalysisRead & RecordWords): ReadonlyMap<string, MapFlag> {
  const { causes, solutions, experiments } = work
  // Does not depend on the solution, so it is worked out once ahead of the loop.
  const seenBelow = observationsBelow(below)
  // Causes go by their plain id and solutions by `solutionKey`, just as their cards do, so both
  // fit into one map.
  const flags = new Map<string, MapFlag>(
    rootsWithoutSolution(causes, solutions).map(({ id }) => [id, { text: t('solution.flagNoSolution') }]),
  )
  for (const solution of solutions.filter(isLive)) {
    const back = seenSinceImplemented(solution, work, seenBelow, plans)
    const questions = solutionQuestions(solution, { experiments, causes, plans })
    // A card has room for one flag. Something seen again outweighs open questions, which are then
    // not mentioned; several questions are joined into one text.
    if (back.length > 0) {
      const names = back.map(({ id, scope }) => nameOf(id, scope)).join(', ')
      flags.set(solutionKey(solution.id), { text: t('solution.findingSeenAgain', { names }), strong: true })
    } else if (questions.length > 0) {
      const text = questions.map((question) => t(QUESTION_LABEL[question])).join(' ')
      flags.set(solutionKey(solution.id), { text })
    }
  }
  return flags
}
