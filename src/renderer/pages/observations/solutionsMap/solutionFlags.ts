import {
  observationsBelow,
  seenSinceImplemented,
  solutionQuestions,
} from '#renderer/model/analysis/solutionResults.ts'
import { isLive, rootsWithoutSolution } from '#renderer/model/analysis/solutions.ts'
import { QUESTION_LABEL } from '#renderer/records/recordWords/solutionWords.ts'

import { solutionKey } from '../analysis/recordKeys.ts'
import type { AnalysisRead, RecordWords } from '../readers/readerContext.ts'

/** What wants somebody's eye, by the key of its card. */
export function solutionFlags({
  work,
  below,
  plans,
  nameOf,
  t,
}: AnalysisRead & RecordWords): ReadonlyMap<string, string> {
  const { causes, solutions, experiments } = work
  const seenBelow = observationsBelow(below)
  const flags = new Map(
    rootsWithoutSolution(causes, solutions).map(({ id }) => [id, t('solution.flagNoSolution')]),
  )
  for (const solution of solutions.filter(isLive)) {
    const back = seenSinceImplemented(solution, work, seenBelow, plans)
    const questions = solutionQuestions(solution, { experiments, causes, plans })
    const said =
      back.length > 0
        ? t('solution.findingSeenAgain', { names: back.map(({ id, scope }) => nameOf(id, scope)).join(', ') })
        : questions.map((question) => t(QUESTION_LABEL[question])).join(' ')
    if (said !== '') flags.set(solutionKey(solution.id), said)
  }
  return flags
}
