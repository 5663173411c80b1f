/*
 * The session folds steps in a row that carry the same token into one undo step. The editor gives every gesture a
 * token of its own; a pass that follows a gesture takes over its token, and so belongs to its step.
 */

export interface UndoTokens {
  /** That of the newest step that the session took; empty before the first. */
  readonly current: string
  /** How many tokens this editor has given. */
  readonly given: number
}

export const NO_TOKENS: UndoTokens = { current: '', given: 0 }

/** The token for the next change. One that is to join a step other than the newest begins its own. */
export function tokenFor(
  { current, given }: UndoTokens,
  change: { readonly coalesce?: string | undefined; readonly amend?: string | undefined },
): { readonly token: string; readonly given: number } {
  if (change.coalesce !== undefined) return { token: change.coalesce, given }
  if (change.amend && change.amend === current) return { token: current, given }
  return { token: `step-${given + 1}`, given: given + 1 }
}
