import { isPlainRecord, isRowsWithId } from '#renderer/model/lists/plainData.ts'
import type { IndexChanges, IndexedScope } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { MovedIndex } from '#shared/protocol/frames.ts'

import { type Mark, UNVOUCHED, type Vouching } from './vouching.ts'

const CHANGES_KEPT = 200

export interface IndexRead {
  readonly revision: string
  readonly scopes: readonly IndexedScope[]
}

/** The index of all scopes as a page has read it, moved on with every change that it hears of. */
export interface KeptIndex {
  keepIndex(read: IndexRead, mark: Mark): void
  /** What changed since a revision, as the server was asked. */
  foldIndex(changes: IndexChanges, from: string, mark: Mark): void
  /** Nothing where the server has to be asked. */
  indexNow(): IndexRead | undefined
  /** Whoever vouches for it. */
  indexHeld(): IndexRead | undefined
  indexMoved(): void
  /** What changed since a revision; nothing where the server has to be asked. */
  since(revision: string): IndexChanges | undefined
}

interface Change extends IndexChanges {
  readonly from: string
}

export function keptIndex(vouches: Vouching) {
  let held:
    | {
        readonly revision: string
        readonly scopes: ReadonlyMap<string, IndexedScope>
        readonly stamp: number
      }
    | undefined
  /** The changes heard, the oldest first. */
  let changes: readonly Change[] = []

  const stampFor = (mark: Mark) => vouches.stamp(mark, mark.index === vouches.moved.index)
  const isVouched = () => held !== undefined && vouches.isVouched(held.stamp)

  function fold({ revision, changed, removed }: IndexChanges) {
    if (!held) return
    const scopes = new Map(held.scopes)
    for (const id of removed) scopes.delete(id)
    for (const scope of changed) scopes.set(scope.id, scope)
    held = { ...held, revision, scopes }
  }

  /** What was heard while the server worked out its answer comes on top of that. */
  function foldHeard() {
    for (const change of changes) {
      if (change.from === held?.revision && change.revision !== change.from) fold(change)
    }
  }

  function indexMoved() {
    if (held) held = { ...held, stamp: UNVOUCHED }
  }

  const read = () => held && { revision: held.revision, scopes: [...held.scopes.values()] }

  const kept: KeptIndex = {
    keepIndex({ revision, scopes }, mark) {
      held = { revision, scopes: new Map(scopes.map((scope) => [scope.id, scope])), stamp: stampFor(mark) }
      foldHeard()
    },
    foldIndex(since, from, mark) {
      if (held?.revision !== from) return
      fold(since)
      held = { ...held, stamp: stampFor(mark) }
      foldHeard()
    },
    indexNow: () => (isVouched() ? read() : undefined),
    indexHeld: read,
    indexMoved,
    since(revision) {
      if (!held || !isVouched()) return undefined
      if (revision === held.revision) return { revision, changed: [], removed: [] }
      const start = changes.findIndex(({ from }) => from === revision)
      const chain = start === -1 ? [] : changes.slice(start)
      const isWhole = chain.every(({ from }, at) => at === 0 || from === chain[at - 1]?.revision)
      return isWhole && chain.at(-1)?.revision === held.revision ? merged(chain, held.revision) : undefined
    },
  }

  return {
    ...kept,
    /** The index moved on, by a change that the server may not have told in full. */
    indexHeard(moved: MovedIndex | undefined) {
      const change = moved && changeIn(moved)
      if (!change) {
        vouches.moved.index += 1
        indexMoved()
        return
      }
      changes = [...changes, change].slice(-CHANGES_KEPT)
      if (held?.revision === change.from) fold(change)
      else indexMoved()
    },
    wipeIndex() {
      held = undefined
      changes = []
    },
  }
}

function merged(chain: readonly IndexChanges[], revision: string): IndexChanges {
  const changed = new Map<string, IndexedScope>()
  const gone = new Set<string>()
  for (const change of chain) {
    for (const id of change.removed) {
      changed.delete(id)
      gone.add(id)
    }
    for (const scope of change.changed) {
      gone.delete(scope.id)
      changed.set(scope.id, scope)
    }
  }
  return { revision, changed: [...changed.values()], removed: [...gone] }
}

/** Nothing where an entry is none. */
function changeIn({ from, revision, changed, removed }: MovedIndex): Change | undefined {
  return changed.every(isIndexedScope) ? { from, revision, changed, removed } : undefined
}

/** Whether what a server says of a scope can be read by all who go through the lists of its model. */
export function isIndexedScope(entry: unknown): entry is IndexedScope {
  const { id, address, model } = recordOf(entry)
  const { elements, relations, ...lists } = recordOf(model)
  return (
    typeof id === 'string' &&
    typeof address === 'string' &&
    isRowsWithId(elements) &&
    isRowsWithId(relations) &&
    Object.values(lists).every((list) => !Array.isArray(list) || list.every(isPlainRecord))
  )
}
