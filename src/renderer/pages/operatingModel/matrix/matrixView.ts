import { CERTAINTIES } from '#shared/vocabulary.ts'

/** How sure a letter is; "unsaid" where nobody said so. */
export const DUTY_MARKS = [...CERTAINTIES, 'unsaid'] as const

export type DutyMark = (typeof DUTY_MARKS)[number]

/** What of the matrix is shown; an empty list is everything. */
export interface MatrixView {
  readonly roles: readonly string[]
  readonly groups: readonly string[]
  readonly marks: readonly DutyMark[]
  /** As people arranged it, or by name. */
  readonly order: 'name' | 'own'
}

export const ALL_OF_THE_MATRIX: MatrixView = { roles: [], groups: [], marks: [], order: 'own' }
