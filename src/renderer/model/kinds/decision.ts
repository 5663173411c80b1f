import { DECISION_STATUSES } from '#shared/vocabulary.ts'

import type { PersonReference } from './personReference.ts'

export type DecisionStatus = (typeof DECISION_STATUSES)[number]

/** An architecture decision record. */
export interface Decision {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly status: DecisionStatus
  /** The day it was made or last moved to another status. */
  readonly date: string
  /** Markdown, without what the fields say. */
  readonly body: string
  /** The element it is about; absent when it is about the scope itself. */
  readonly subjectId?: string
  /** The decisions it replaces once it is accepted. */
  readonly supersedes?: readonly string[]
  readonly supersededBy?: string
  /** Why it was rejected or withdrawn. */
  readonly reason?: string
  readonly proposedBy?: PersonReference
  /** The name that the proposer bore when it was first signed. */
  readonly proposedAs?: string
  readonly signers: readonly Signer[]
  /** The option of an evaluation that it chooses. */
  readonly chooses?: { readonly evaluation: string; readonly option: string }
}

export interface Signer {
  readonly name: PersonReference
  readonly role?: string
  /** Absent while the signer has not said. */
  readonly verdict?: 'approved' | 'rejected'
  readonly signedAt?: string
  /** The name that a person of the register bore when signing. */
  readonly signedAs?: string
}
