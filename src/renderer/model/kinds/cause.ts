import { CAUSE_STRENGTHS } from '#shared/vocabulary.ts'

export type CauseStrength = (typeof CAUSE_STRENGTHS)[number]

/** Why observations, or shallower causes, happen. */
export interface Cause {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly state: 'assumed' | 'verified'
  /** Said by a person, never inferred: the chain ends here. */
  readonly root?: true
  /** Markdown. */
  readonly body: string
  readonly explains: readonly CauseLink[]
  readonly history?: readonly CauseEvent[]
}

/** What a cause explains: a record of its own scope, or a cause of a scope below. */
export interface CauseLink {
  readonly id: string
  readonly scope?: string
  readonly strength: CauseStrength
}

export interface CauseEvent {
  readonly date: string
  readonly kind: 'absorbed' | 'merged'
  readonly id: string
  readonly scope?: string
}
