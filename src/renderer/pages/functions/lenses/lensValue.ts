/** What a lens says of one element. */
export interface LensValue {
  readonly value: string
  /** A short text for the end of a row: a count or a rating. */
  readonly said?: string
  /** The ids of the actors, applications or scopes that it is about. */
  readonly names?: readonly string[]
  /** How strongly a rating is coloured, from 1 to 5. */
  readonly heat?: number
}
