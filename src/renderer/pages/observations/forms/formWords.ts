import type { SolutionEvent } from '#renderer/model/kinds/solution.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { FieldProblem } from './observationProblems.ts'

/** An example for each field of an observation. */
export const FIELD_EXAMPLE = {
  title: 'observation.formTitleExample',
  where: 'observation.formWhereExample',
  by: 'observation.formByExample',
  date: 'observation.formDateExample',
  affected: 'observation.formAffectedExample',
} as const

export type ObservationField = keyof typeof FIELD_EXAMPLE

const FIELD_MISSING: Readonly<Record<ObservationField, string>> = {
  title: 'observation.formTitleMissing',
  where: 'observation.formWhereMissing',
  by: 'observation.formByMissing',
  date: 'observation.formDateMissing',
  affected: 'observation.formAffectedMissing',
}

/** What is wrong with a field, said under it. */
export function problemText(
  field: ObservationField,
  problem: FieldProblem | undefined,
  t: Translate,
): string | undefined {
  return problem && t(problem === 'future' ? 'observation.formDateFuture' : FIELD_MISSING[field])
}

/** Counts what is wrong with a form, near the button that asked. */
export function problemsLine(count: number, t: Translate): string | undefined {
  if (count === 0) return undefined
  return count === 1 ? t('observation.formProblemsOne') : t('observation.formProblemsMany', { count })
}

/** What the history of a solution tells. */
export const SOLUTION_EVENT_WORD = {
  proposed: 'solution.eventProposed',
  moved: 'solution.eventMoved',
  waived: 'solution.eventWaived',
  linked: 'solution.eventLinked',
  dropped: 'solution.eventDropped',
  restored: 'solution.eventRestored',
} as const satisfies Readonly<Record<SolutionEvent['kind'], string>>
