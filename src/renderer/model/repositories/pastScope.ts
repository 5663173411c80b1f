/*
 * Reads a scope's state at a history entry and rewrites the addresses in it to where those scopes
 * are now. The moves come from the history's own movesSince or, where that gives nothing, from
 * paging back through the entries of the scopes now in the tree.
 */
import { afterMove, carryAddresses } from '../scopes/carryAddresses.ts'
import { nodesOf } from './readScopes.ts'
import type {
  HistoryEntry,
  HistoryRepository,
  Moved,
  Repositories,
  ScopeNode,
  ScopeState,
} from './repositories.ts'

/** A scope as it was at an entry, naming every other scope where that one is now. */
export async function pastScope(
  { history, scopes }: Pick<Repositories, 'history' | 'scopes'>,
  entry: Pick<HistoryEntry, 'id' | 'scope'>,
): Promise<ScopeState | undefined> {
  const past = await history.stateAt(entry.scope, entry.id)
  if (!past || !namesScopes(past)) return past

  const moves =
    (await history.movesSince?.(entry.scope, entry.id)) ??
    (await movesAmong(newestFirst(history, nodesOf((await scopes.tree()).root)), entry))
  // Moves come newest first but must be followed oldest first: with a to b and then b to c, 'a'
  // becomes 'b' and then 'c'; the other way round it would stop at 'b'.
  const follow = moves.map(({ from, to }) => afterMove(from, to)).toReversed()
  return carryAddresses(past, (path) => follow.reduce((at, carry) => carry(at), path))
}

function namesScopes(past: ScopeState): boolean {
  let isNaming = false
  carryAddresses(past, (path) => {
    isNaming = true
    return path
  })
  return isNaming
}

async function movesAmong(
  entries: AsyncIterable<HistoryEntry>,
  { id, scope }: Pick<HistoryEntry, 'id' | 'scope'>,
): Promise<readonly Moved[]> {
  const moves: Moved[] = []
  let past: HistoryEntry | undefined
  for await (const entry of entries) {
    if (entry.id === id && entry.scope === scope) past = entry
    // One move makes an entry of every scope that it moves, and each may still name the others where they were.
    if (past && !(entry.moved && entry.at === past.at)) break
    // The wanted entry's own move is collected too; if that entry never turns up, every move found
    // is returned.
    if (entry.moved) moves.push(entry.moved)
  }
  return moves
}

const ENTRIES_AT_ONCE = 500

/**
 * Pages are fetched as they are consumed, so the break in movesAmong also stops further reads.
 */
async function* newestFirst(
  history: HistoryRepository,
  nodes: readonly ScopeNode[],
): AsyncGenerator<HistoryEntry, void> {
  const scopes = nodes.map(({ id }) => id)
  let after: string | undefined
  do {
    const wanted = { scopes, limit: ENTRIES_AT_ONCE, ...(after !== undefined && { after }) }
    const { entries, next } = await history.entries(wanted)
    yield* entries
    after = next
  } while (after !== undefined)
}
