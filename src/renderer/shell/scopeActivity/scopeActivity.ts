import type { HistoryRepository } from '#renderer/model/repositories/repositories.ts'

import type { SourceActivity } from '../sources/sourceProvider.ts'

/** How many of a scope's newest entries are searched for moves. */
const MOVES_LOOKED_AT = 50

const MOVED = 'activity.scopeMoved'

/**
 * Reads what the source keeps of a scope, with its moves from the history where the source tells of none.
 * Absent without anything to ask; the reader answers nothing when there is nothing at all to tell.
 */
export function scopeActivity(
  scope: string | undefined,
  log?: (scope: string) => Promise<readonly SourceActivity[] | undefined>,
  history?: HistoryRepository,
): (() => Promise<readonly SourceActivity[] | undefined>) | undefined {
  if (!scope || (!log && !history)) return undefined

  return async () => {
    const [kept, moves] = await Promise.all([
      orNothing(() => log?.(scope)),
      history ? scopeMoves(history, scope) : [],
    ])
    if (!kept) return moves.length > 0 ? moves : undefined
    return kept.some(({ summary }) => summary.key === MOVED) ? kept : [...kept, ...moves]
  }
}

/** The moves among a scope's newest entries; none where the history does not read. */
async function scopeMoves(history: HistoryRepository, scope: string): Promise<readonly SourceActivity[]> {
  const page = await orNothing(() => history.entries({ scopes: [scope], limit: MOVES_LOOKED_AT }))
  return (page?.entries ?? []).flatMap(({ moved, at, by }) =>
    moved ? [{ summary: { key: MOVED, ...moved }, at, by }] : [],
  )
}

/** What fails to read must not hide what the rest tells. */
async function orNothing<T>(read: () => Promise<T> | undefined): Promise<T | undefined> {
  try {
    return await read()
  } catch {
    return undefined
  }
}
