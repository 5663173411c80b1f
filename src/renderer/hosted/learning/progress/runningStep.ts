import { given } from '#shared/given.ts'
import type { ProgressAnswer } from '#shared/protocol/progressAnswer.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { requiredSteps, type Step, stepAt, type StepWords } from '../paths/learningPath.ts'
import { type OfferedPath, offeredPaths } from '../paths/pathList.ts'
import { stepKey } from '../paths/pathWords.ts'

/** The step that somebody is being led through. */
export interface RunningStep extends OfferedPath {
  readonly index: number
  readonly step: Step
}

export function runningOf(answer: ProgressAnswer | undefined): RunningStep | undefined {
  const offered = offeredPaths(answer).find(({ where }) => where.state === 'open')
  const index = offered && stepAt(offered.path, offered.where.done)
  if (!offered || index === undefined) return undefined

  const step = offered.path.steps[index]!
  const { finished, skipped = [] } = offered.where
  // The server has yet to say that the path is finished.
  if (step.kind === 'recap' && finished === undefined && skipped.length === 0) return undefined
  return { ...offered, index, step }
}

/** Tells one step from all others. */
export const keyOf = ({ path, index }: Pick<RunningStep, 'index' | 'path'>): string => `${path.id}:${index}`

/** Which one it is of those that count; the summing up is none of them. */
export function positionOf({
  path,
  index,
}: RunningStep): { readonly number: number; readonly count: number } | undefined {
  const required = requiredSteps(path)
  const at = required.indexOf(index)
  return at === -1 ? undefined : { number: at + 1, count: required.length }
}

/** What a step says. `isAlt`: it could not open what it is about. */
export function stepWords(
  { path, index, step }: Pick<RunningStep, 'index' | 'path' | 'step'>,
  isAlt: boolean,
  s: Translate,
): { readonly why?: string; readonly act?: string; readonly more?: string } {
  const said = (part: keyof StepWords) => (step.says[part] ? s(stepKey(path.id, index, part)) : undefined)
  const instead = isAlt ? said('alt') : undefined
  return step.kind === 'show' || step.kind === 'do'
    ? given({ why: said('why'), act: instead ?? said('act'), more: instead ? undefined : said('more') })
    : given({ why: instead ?? said('why'), more: instead ? undefined : said('more') })
}
