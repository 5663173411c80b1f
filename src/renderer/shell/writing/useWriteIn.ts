import { useCallback } from 'react'

import {
  type ScopeChange,
  writeIn,
  type WritesIn,
  type Written,
} from '#renderer/model/repositories/writeInScope.ts'

import { useLatest } from '../places/useLatest.ts'

export interface WriteInInput extends WritesIn {
  /** Whether the person may change anything at all. */
  mayChange?(): boolean
  onTreeChanged?(): void
}

/** Writes commands into a scope that is not the open one. */
export function useWriteIn(input: WriteInInput): (path: string, change: ScopeChange) => Promise<Written> {
  const latest = useLatest(input)
  return useCallback(
    async (path, change) => {
      const { mayChange, onTreeChanged } = latest.current
      if (mayChange?.() === false) return { ok: false, reason: 'readOnly' }
      const written = await writeIn(latest.current, path, change)
      if (written.ok) onTreeChanged?.()
      return written
    },
    [latest],
  )
}
