import { RACI_LETTERS } from '#shared/vocabulary.ts'

import type { Certainty } from './certainty.ts'
import type { LibraryOrigin, MadeFromLibrary } from './libraryOrigin.ts'
import type { SaidLine } from './reportingLine.ts'

export type Raci = (typeof RACI_LETTERS)[number]

export interface Role {
  readonly id: string
  readonly name: string
  readonly short?: string
  readonly purpose?: string
  /** Markdown. */
  readonly description?: string
  /** Whoever holds it manages the people of the unit and of the units below. */
  readonly manages?: true
  readonly duties: readonly Duty[]
  readonly reportsTo?: readonly SaidLine[]
  readonly order?: number
  readonly from?: string
  readonly until?: string
  readonly successors?: readonly string[]
  readonly basedOn?: MadeFromLibrary
  readonly alsoBasedOn?: readonly LibraryOrigin[]
}

/** The part of a role in a responsibility. */
export interface Duty {
  readonly responsibility: string
  readonly raci: Raci
  /** Only beside an A. */
  readonly alsoResponsible?: true
  readonly certainty?: Certainty
  /** Where the letter was read. */
  readonly source?: string
}
