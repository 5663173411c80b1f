import type { PickedPerson } from './personReference.ts'
import type { HolderLine } from './reportingLine.ts'

/** A person who holds a role in a unit. */
export interface Assignment {
  readonly id: string
  readonly unitId: string
  readonly roleId: string
  readonly person: PickedPerson
  /** The part of the person's time, as a fraction; absent is all of it. */
  readonly share?: number
  readonly from?: string
  /** The last day. */
  readonly until?: string
  /** Until somebody is appointed. */
  readonly acting?: true
  readonly reportsTo?: readonly HolderLine[]
  /** Set when the person's leaving cut it short, with the last day that it had before. */
  readonly endedByLeaving?: { readonly until?: string }
}
