import { formatDay } from '#renderer/model/days/dayWords.ts'
import { restoreCommand, type RestoreSubject } from '#renderer/model/history/restoreCommand.ts'
import { dayOfMoment } from '#renderer/model/kinds/storedDays.ts'
import { fromArrays, type Model, storedForm, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { pastAsKept } from '#renderer/model/treeIndex/pastAsKept.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { nameOfSubject } from './subjects.ts'
import type { ScopeNow } from './useScopeNow.ts'

/** Brings a subject, or the whole scope, back as it was, as one step of undo. */
export function useRestore(now: ScopeNow) {
  const { commands, moves, services, tree } = useParts()
  const { prefs, s, toasts } = services
  return async (entry: HistoryEntry, then: StoredModel, subject: RestoreSubject | undefined) => {
    const day = dayOfMoment(entry.at)
    const past = (present: Model) =>
      subject ? then : pastAsKept(then, storedForm(present), { scope: now.path, index: tree.index })
    const answer = await now.restore((present) =>
      restoreCommand(fromArrays(past(present)), present, subject, day),
    )
    if (!answer) return
    if (!answer.ok) return toasts.notify(s(answer.reason), 'warning')

    const date = formatDay(day, prefs.language)
    const { dropped, kept } = answer
    const said = [
      subject
        ? s('history.restored', { name: nameOfSubject(subject, [now.model, then]), date })
        : s('history.restoredProject', { date }),
      dropped > 0 ? s('history.restoredDropped', { count: dropped }) : '',
      kept > 0 ? s('history.restoredKept', { count: kept }) : '',
    ]
    moves.close()
    toasts.notify(said.filter(Boolean).join(' '), 'success', {
      label: s('history.snapshotNow'),
      onClick: () => commands.bus.send({ type: 'snapshot' }),
    })
  }
}
