import type { ObservationImpact, ObservationTone } from '#renderer/model/kinds/observation.ts'
import type { PersonReference } from '#renderer/model/kinds/personReference.ts'

import { newObservationProblems } from '../forms/observationProblems.ts'
import { NO_SECTIONS, type ObservationSections } from '../forms/observationSections.ts'

/** What somebody has said so far of a new observation. */
export interface SaidObservation {
  readonly title: string
  readonly where: string
  readonly by?: PersonReference | undefined
  readonly date: string
  readonly impact: ObservationImpact
  readonly tone?: ObservationTone
  readonly about: readonly string[]
  readonly sections: ObservationSections
}

export const nothingSaid = (today: string): SaidObservation => ({
  title: '',
  where: '',
  date: today,
  impact: 'minor',
  about: [],
  sections: NO_SECTIONS,
})

/** Choices are quickly made again, words are not. */
export function hasWords({ title, where, by, sections }: SaidObservation): boolean {
  return by !== undefined || [title, where, ...Object.values(sections)].some((text) => text.trim() !== '')
}

export type SaidProblems = ReturnType<typeof newObservationProblems>

export const problemsOf = (said: SaidObservation, today: string): SaidProblems =>
  newObservationProblems({ ...said, by: said.by, affected: said.sections.affected }, today)
