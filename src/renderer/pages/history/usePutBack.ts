import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { putBackSaid } from '#renderer/shell/workingFiles/putBackSaid.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { entryMoment } from './entryWords.ts'
import { putBackWhole } from './putBackWhole.ts'

/** Puts a whole earlier state back over the open scope, and opens it anew. */
export function usePutBack(path: string): (entry: HistoryEntry) => Promise<void> {
  const { repositories } = useShell()
  const { moves, organisation, services, writes } = useParts()
  const { prefs, s, toasts } = services
  return async (entry) => {
    const id = scopeAt(organisation.tree, path)?.id
    try {
      const put = id && (await putBackWhole(repositories, id, entry, s('history.beforePutBack')))
      if (!put) return toasts.notify(s('history.gone'), 'warning')
      const said = [
        s('history.putBackDone', { date: entryMoment(entry, prefs.language) }),
        put.left > 0 ? s('history.putBackPictures', { count: put.left }) : '',
        putBackSaid(put.setAside, s),
      ]
      toasts.notify(said.filter(Boolean).join(' '), 'success')
      moves.close()
      moves.readAgain()
      writes.treeChanged()
    } catch (cause) {
      toasts.notify(s('history.putBackFailed', { message: reasonIn(cause, s) }), 'error')
    }
  }
}
