import { fingerprint } from '#shared/files/fingerprint.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import type { Evaluation } from '../kinds/evaluation.ts'

/** Tells whether an evaluation still says the same, wherever its scope and its block are kept by then. */
export function evaluationPrint({ contexts, options, coverage, chosen }: Evaluation): string {
  return fingerprint([stableJson({ contexts, options, coverage, chosen })])
}

/**
 * The evaluation as it stood when it had this print, where no more than its first choice has come since: that comes with
 * the decision that refers to it.
 */
export function asPrinted(evaluation: Evaluation, print: string): Evaluation | undefined {
  const { chosen: _chosen, decidedBy: _decidedBy, ...unchosen } = evaluation
  return [evaluation, unchosen].find((each) => evaluationPrint(each) === print)
}
