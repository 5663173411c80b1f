import { useCallback, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexRepository } from '#renderer/model/repositories/repositories.ts'

import type { Failed } from '../parts/useShellServices.ts'
import { useLatest } from '../places/useLatest.ts'
import type { SourceChanges } from '../sources/providerParts.ts'
import { IndexReader, NOTHING_READ, type TreeRead } from './indexReader.ts'

export interface ShellTreeIndex extends TreeRead {
  /** Reads what has changed, and settles once it stands here. For changes of which the source does not tell in time. */
  readonly refresh: () => Promise<void>
}

/**
 * The index over every scope of the organisation, read again whenever the tree changes. A source that is out of reach
 * is not asked: it tells of a change once it is back.
 */
export function useTreeIndex(
  repository: IndexRepository,
  changes: SourceChanges | undefined,
  failed: Failed,
  connected?: () => boolean,
): ShellTreeIndex {
  const [read, setRead] = useState(NOTHING_READ)
  const reader = useRef<IndexReader>(undefined)
  const latest = useLatest(failed)
  const refresh = useCallback(async () => {
    if (connected?.() !== false) await reader.current?.read()
  }, [connected])

  useEffect(() => {
    // Whoever waits for the reading looks at the tree right after it.
    const take = (read: TreeRead) => flushSync(() => setRead(read))
    const made = new IndexReader(repository, take, (cause) => latest.current('index', cause))
    reader.current = made
    void refresh()
    return () => made.close()
  }, [repository, latest, refresh])

  useEffect(() => changes?.(ROOT_SCOPE, () => void refresh(), true), [changes, refresh])
  return { ...read, refresh }
}
