import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { SessionWork } from '../pending/pendingWork.ts'
import { leftToSettle } from './leftToSettle.ts'

/** What may lie over the panel that asks. */
interface Dialogs {
  up(): boolean
  /** Answers how to stop. */
  onChange(told: () => void): () => void
}

/**
 * Puts each new conflict of the open scope before the person once; one that they put off is not pressed on them.
 * While a dialog is up it waits: behind it nobody would see the question.
 */
export function conflictWatcher(work: SessionWork, open: SourceScreenProps['open'], dialogs: Dialogs) {
  const shown = new Set<string>()

  function look({ scope, indexed }: Pick<ScopeSession, 'indexed' | 'scope'>) {
    // After a gap the model here is not the one that everybody has.
    if (work.isUnread(scope)) return
    const { ask, done } = leftToSettle(work.unresolvedOn(scope), indexed())
    for (const { changeId } of done) work.settle(changeId)
    const fresh = ask.filter(({ changeId }) => !shown.has(changeId))
    if (fresh.length === 0 || dialogs.up()) return
    for (const { changeId } of fresh) shown.add(changeId)
    open({ scope, page: 'settle' }, { by: 'provider' })
  }

  return {
    /** Answers how to stop. */
    watch(session: Pick<ScopeSession, 'indexed' | 'scope'>): () => void {
      const again = () => look(session)
      again()
      const stops = [work.onChange(again), dialogs.onChange(again)]
      return () => stops.forEach((stop) => stop())
    },
  }
}
