import type { LibraryOrigin, MadeFromLibrary } from './libraryOrigin.ts'
import type { Slot } from './reportingLine.ts'

/** A kind of unit, in the organisation's own word for it. */
export interface UnitType {
  readonly id: string
  readonly name: string
  readonly purpose?: string
  /** A unit of it may sit at the top. */
  readonly top?: true
  /** The unit types in which a unit of it may sit. */
  readonly within: readonly string[]
  /** A unit of it may serve more than one scope. */
  readonly spans?: true
  readonly slots: readonly Slot[]
  /** The most applications that a unit of it should own. */
  readonly limit?: number
  readonly order?: number
  readonly from?: string
  readonly until?: string
  readonly successors?: readonly string[]
  readonly basedOn?: MadeFromLibrary & { readonly placed?: UnitTypePlace }
  readonly alsoBasedOn?: readonly LibraryOrigin[]
}

/** The place that a type was given when it was brought in, where the library has another. */
export interface UnitTypePlace {
  readonly top?: true
  readonly within: readonly string[]
}
