import type { Decision } from '#renderer/model/kinds/decision.ts'

import type { ScopeAbove } from './decisionGroups.ts'

/** A decision with the scope that keeps it. */
export interface ShownDecision {
  readonly decision: Decision
  /** All decisions of that scope. */
  readonly list: readonly Decision[]
  /** Absent for the open scope. */
  readonly above?: ScopeAbove
}

export function shownDecision(
  id: string | undefined,
  own: readonly Decision[],
  scopes: readonly ScopeAbove[],
): ShownDecision | undefined {
  const decision = own.find((each) => each.id === id)
  if (decision) return { decision, list: own }
  for (const above of scopes) {
    const inherited = above.decisions.find((each) => each.id === id)
    if (inherited) return { decision: inherited, list: above.decisions, above }
  }
  return undefined
}
