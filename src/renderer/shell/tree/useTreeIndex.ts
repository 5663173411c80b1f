import { useCallback, useEffect, useRef, useState } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexRepository } from '#renderer/model/repositories/repositories.ts'

import type { Failed } from '../parts/useShellServices.ts'
import { useLatest } from '../places/useLatest.ts'
import type { SourceChanges } from '../sources/providerParts.ts'
import { IndexReader, NOTHING_READ, type TreeRead } from './indexReader.ts'

export interface ShellTreeIndex extends TreeRead {
  /** Reads what has changed. For the shell's own changes, of which the source does not tell. */
  readonly refresh: () => void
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
  const refresh = useCallback(() => {
    if (connected?.() !== false) void reader.current?.read()
  }, [connected])

  useEffect(() => {
    const made = new IndexReader(repository, setRead, (cause) => latest.current('index', cause))
    reader.current = made
    refresh()
    return () => made.close()
  }, [repository, latest, refresh])

  useEffect(() => changes?.(ROOT_SCOPE, refresh, true), [changes, refresh])
  return { ...read, refresh }
}
