import type { Step } from './scopeSteps.ts'

/** Keeps the steps that no write has taken yet, for the page that opens this source next. */
export interface HeldSteps {
  /** Whether they are held now. No steps take away what was held. */
  hold(scope: HeldScope, base: string, steps: readonly Step[], touched?: TouchedRecords): boolean
  /**
   * Holds a change of several scopes, which lands whole or not at all, until the open one is written too. Answers what
   * forgets it.
   */
  holdAcross(scope: HeldScope, own: Step, others: readonly HeldWork[]): Promise<() => void>
  clear(scope: HeldScope): void
  /** Forgets these steps alone: they have landed after all, or the person gave them up. */
  drop(scope: HeldScope, stepIds: readonly string[]): void
  /** What pages that are no longer open have left, the oldest first. */
  left(): Promise<readonly LeftSteps[]>
}

export interface HeldScope {
  readonly id?: string
  readonly address: string
}

/** What one of the other scopes gets. */
export interface HeldWork {
  readonly scope: string
  readonly steps: readonly Step[]
  readonly expects?: string
}

export interface LeftSteps {
  readonly scope: HeldScope
  /** The revision that the steps were made on. */
  readonly base: string
  readonly steps: readonly Step[]
  /** Land together with the steps, on whatever stands in the scope by then, or none of it does. */
  readonly others?: readonly HeldWork[]
  readonly touched?: TouchedRecords
  readonly at: number
  /** Forgets them. */
  release(): void
}

/** The records that the steps changed, each with its print at the base; null where it was not there. */
export type TouchedRecords = Readonly<Record<string, string | null>>
