import { afterMove, carryAddresses } from '../scopes/carryAddresses.ts'
import type { Carry } from '../scopes/carryModel.ts'
import { nodesOf } from './readScopes.ts'
import type { HistoryEntry, HistoryRepository, Repositories, ScopeState } from './repositories.ts'

/** A scope as it was at an entry, naming every other scope where that one is now. */
export async function pastScope(
  { history, scopes }: Pick<Repositories, 'history' | 'scopes'>,
  entry: Pick<HistoryEntry, 'id' | 'scope'>,
): Promise<ScopeState | undefined> {
  const past = await history.stateAt(entry.scope, entry.id)
  if (!past || !namesScopes(past)) return past

  const { root } = await scopes.tree()
  const moves = await movesSince(
    history,
    nodesOf(root).map(({ id }) => id),
    entry,
  )
  return carryAddresses(past, (path) => moves.reduce((at, follow) => follow(at), path))
}

function namesScopes(past: ScopeState): boolean {
  let isNaming = false
  carryAddresses(past, (path) => {
    isNaming = true
    return path
  })
  return isNaming
}

/** The moves of the scopes since the entry, the first one first. */
async function movesSince(
  history: HistoryRepository,
  scopes: readonly string[],
  { id, scope }: Pick<HistoryEntry, 'id' | 'scope'>,
): Promise<readonly Carry[]> {
  const moves: Carry[] = []
  let past: HistoryEntry | undefined
  for await (const entry of newestFirst(history, scopes)) {
    if (entry.id === id && entry.scope === scope) past = entry
    // One move makes an entry of every scope that it moves, and each may still name the others where they were.
    if (past && !(entry.moved && entry.at === past.at)) break
    if (entry.moved) moves.push(afterMove(entry.moved.from, entry.moved.to))
  }
  return moves.toReversed()
}

const ENTRIES_AT_ONCE = 500

async function* newestFirst(
  history: HistoryRepository,
  scopes: readonly string[],
): AsyncGenerator<HistoryEntry, void> {
  let after: string | undefined
  do {
    const wanted = { scopes, limit: ENTRIES_AT_ONCE, ...(after !== undefined && { after }) }
    const { entries, next } = await history.entries(wanted)
    yield* entries
    after = next
  } while (after !== undefined)
}
