import type { HistoryRepository } from '#renderer/model/repositories/repositories.ts'

import type { FolderOwn } from './folderOwn.ts'

/** Sends every snapshot on where the person wants that. The snapshot itself never waits for it, nor fails with it. */
export function pushingAfterRecord(
  history: HistoryRepository,
  own: Pick<FolderOwn, 'pushIfWanted' | 'report'>,
): HistoryRepository {
  return {
    id: history.id,
    entries: (wanted) => history.entries(wanted),
    stateAt: (scope, entry) => history.stateAt(scope, entry),
    label: (scope, entry, name) => history.label(scope, entry, name),
    ...(history.movesSince && { movesSince: history.movesSince.bind(history) }),
    async record(wanted) {
      const recorded = await history.record(wanted)
      own.pushIfWanted().catch((cause: unknown) => own.report('sync.push', cause))
      return recorded
    },
  }
}
