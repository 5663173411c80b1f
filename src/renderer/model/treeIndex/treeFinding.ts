import type { CheckKey } from '../checks/checkCatalogue.ts'

/** Something across the scopes that a check looks at. */
export interface TreeFinding {
  readonly key: CheckKey
  readonly scope: string
  /** The record that it is about. */
  readonly id: string
  readonly name: string
  /** It only informs. */
  readonly information?: true
  readonly count?: number
  /** What its sentence fills in. */
  readonly fields?: readonly string[]
}
