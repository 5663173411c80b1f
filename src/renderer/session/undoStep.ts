import type { ModelSession } from './modelSession/modelSession.ts'
import { isOwn } from './modelSession/undoStack.ts'

/**
 * To be called right after a change. The answer takes that change back and answers true; once the person has made a
 * newer one, or has left the scope, it does nothing and answers false.
 */
export function undoStep(session: Pick<ModelSession, 'history' | 'undo'>): () => boolean {
  const newest = () => session.history().findLast(isOwn)?.stepId
  const step = newest()
  return () => {
    if (step === undefined || newest() !== step) return false
    session.undo()
    return newest() !== step
  }
}
