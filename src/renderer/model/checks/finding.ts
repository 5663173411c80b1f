import type { CheckKey } from './checkCatalogue.ts'

/** Something that a check of the scopes or of the organisation found. It is worked out anew each time. */
export interface Finding {
  readonly key: CheckKey
  /** Where it is put right, or accepted as intended. */
  readonly scope: string
  /** The record that it is about. */
  readonly id: string
  readonly name: string
  /** The other scopes concerned; a sentence names the first. */
  readonly scopes?: readonly string[]
  /** What else tells it apart from others about the same record. */
  readonly fields?: readonly string[]
  /** Further words for its sentence. */
  readonly detail?: string
  readonly count?: number
  readonly limit?: number
  /** Whom it is about: an id of the register. */
  readonly person?: string
  /** The board or drawing on which it lies. */
  readonly view?: string
  /** It only informs. */
  readonly information?: true
}
