import { CITATION_STANCES } from '#shared/vocabulary.ts'

import type { PrincipleReference } from './principle.ts'
import type { RecordReference } from './recordReference.ts'

export type CitationStance = (typeof CITATION_STANCES)[number]

/** What a record of this scope says of a principle, which another scope may keep. */
export interface Citation {
  readonly id: string
  readonly about: RecordReference
  readonly principle: PrincipleReference
  /** Narrows it to one aspect, by number. */
  readonly aspect?: number
  readonly stance: CitationStance
  /** Required of a deviation. */
  readonly reason?: string
  readonly on: string
}
