/** What is known while a new step may open its place. */
export interface OpeningFacts {
  /** The person looks at the page now. */
  readonly isWatched: boolean
  /** They are busy with a dialog or a menu. */
  readonly isBusy: boolean
  /** The screen had time to show what the step before has led to. */
  readonly isSettled: boolean
  /** The last move was an agent's. */
  readonly isAgentMoving: boolean
  /** They are where the step begins. */
  readonly isThere: boolean
  /** The step marks a record, which being there does not. */
  readonly selects: boolean
  /** They have found the page themselves that the step leads to. */
  readonly isReached: boolean
}

/** Whether the guide opens the place of a new step, leaves the person where they are, or looks again. */
export function openDecision(facts: OpeningFacts): 'open' | 'stay' | 'wait' {
  if (facts.isReached || facts.isAgentMoving) return 'stay'
  if (!facts.isWatched || facts.isBusy || !facts.isSettled) return 'wait'
  return facts.isThere && !facts.selects ? 'stay' : 'open'
}
