import {
  analysisIn,
  type AnalysisLists,
  type ChangeBelow,
  type LandingRefused,
  stepFor,
} from '#renderer/model/repositories/landBelow.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

/**
 * Given the lists of the open scope as they stand now, answers those that change; nothing when the record that
 * it was about is gone.
 */
export type ChangeWork = (now: AnalysisLists) => Partial<AnalysisLists> | undefined

/**
 * Changes the analysis of the open scope in one step, and answers whether that landed. The person has been told of
 * a no, so a form only stays open then, with all that was typed.
 */
export type Commit = (change: ChangeWork) => boolean

/** The same for a scope below, which answers later. */
export type CommitBelow = (
  scope: string,
  change: ChangeBelow,
) => Promise<{ readonly ok: true } | LandingRefused>

export function commitWork(
  session: Pick<ModelSession, 'dispatch' | 'indexed' | 'mayChange'>,
  change: ChangeWork,
  onGone: () => void,
): boolean {
  if (!session.mayChange()) return false

  const model = session.indexed()
  const now = analysisIn(model)
  const changed = change(now)
  if (!changed) {
    onGone()
    return false
  }
  // What was said about a record goes with it, unless the change tells those lists itself.
  const { comments: _comments, citations: _citations, ...records } = now
  const step = stepFor(model, { ...records, ...changed })
  return !step || session.dispatch(step) !== undefined
}
