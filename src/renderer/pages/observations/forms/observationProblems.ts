import { isBlankRef } from '#renderer/model/kinds/personReference.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { given } from '#shared/given.ts'

export type FieldProblem = 'future' | 'missing'

interface SaidFields {
  readonly title: string
  readonly where: string
  /** A person as a form says one. */
  readonly by: unknown
  readonly date: string
}

export type ObservationProblems = { readonly [field in keyof SaidFields]?: FieldProblem }

/** What an observation still lacks, by field. */
export function observationProblems(
  { title, where, by, date }: SaidFields,
  today: string,
): ObservationProblems {
  const day: FieldProblem | undefined = !isDay(date) ? 'missing' : date > today ? 'future' : undefined
  const who: FieldProblem | undefined = isBlankRef(by) ? 'missing' : undefined
  return given({ title: missing(title), where: missing(where), by: who, date: day })
}

/** Whoever records one also says who is affected. */
export function newObservationProblems(
  fields: SaidFields & { readonly affected: string },
  today: string,
): ObservationProblems & { readonly affected?: FieldProblem } {
  return given({ ...observationProblems(fields, today), affected: missing(fields.affected) })
}

const missing = (text: string): FieldProblem | undefined => (text.trim() === '' ? 'missing' : undefined)
