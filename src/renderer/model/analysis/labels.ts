import type { Cause } from '../kinds/cause.ts'
import type { Experiment } from '../kinds/experiment.ts'
import type { Observation } from '../kinds/observation.ts'
import { nextNumber, numberLabel } from '../kinds/recordLists.ts'
import type { Solution } from '../kinds/solution.ts'

interface Numbered {
  readonly id: string
  readonly number: number
}

export const formatObservationNumber = (number: number) => numberLabel('observation', number)
export const formatSolutionNumber = (number: number) => numberLabel('solution', number)
export const formatExperimentNumber = (number: number) => numberLabel('experiment', number)

/** The label follows whether it is a root cause; the number stays. */
export const formatCauseNumber = (number: number, isRoot = false) =>
  numberLabel('cause', number, isRoot ? 'RC-' : undefined)

export function causeLabel({ number, root }: Pick<Cause, 'number' | 'root'>): string {
  return formatCauseNumber(number, root)
}

export const nextObservationNumber = (list: readonly Pick<Observation, 'number'>[]) => nextNumber(list)
export const nextCauseNumber = (list: readonly Pick<Cause, 'number'>[]) => nextNumber(list)
export const nextSolutionNumber = (list: readonly Pick<Solution, 'number'>[]) => nextNumber(list)
export const nextExperimentNumber = (list: readonly Pick<Experiment, 'number'>[]) => nextNumber(list)

/** Finds a record by its id or by the label that people read. */
function find<R extends Numbered>(
  list: readonly R[],
  said: string,
  labelsOf: (number: number) => readonly string[],
): R | undefined {
  return list.find(({ id }) => id === said) ?? list.find(({ number }) => labelsOf(number).includes(said))
}

export function findObservation(list: readonly Observation[], said: string): Observation | undefined {
  return find(list, said, (number) => [formatObservationNumber(number)])
}

/** Either label will do, since somebody may have read the other one before the cause changed. */
export function findCause(list: readonly Cause[], said: string): Cause | undefined {
  return find(list, said, (number) => [formatCauseNumber(number), formatCauseNumber(number, true)])
}

export function findSolution(list: readonly Solution[], said: string): Solution | undefined {
  return find(list, said, (number) => [formatSolutionNumber(number)])
}

export function findExperiment(list: readonly Experiment[], said: string): Experiment | undefined {
  return find(list, said, (number) => [formatExperimentNumber(number)])
}
