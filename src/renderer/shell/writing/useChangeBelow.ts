import { useCallback } from 'react'

import { type ChangeBelow, landBelow } from '#renderer/model/repositories/landBelow.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'

import { useLatest } from '../places/useLatest.ts'

export interface ChangeBelowInput {
  readonly scopes: ScopeRepository
  /** Whether the person may change anything at all. */
  mayChange(): boolean
  onTreeChanged?(): void
}

/** Changes the analysis of a scope below the open one. */
export function useChangeBelow(
  input: ChangeBelowInput,
): (path: string, change: ChangeBelow) => ReturnType<typeof landBelow> {
  const latest = useLatest(input)
  return useCallback(
    async (path, change) => {
      const { scopes, mayChange, onTreeChanged } = latest.current
      if (!mayChange()) return { ok: false, reason: 'readOnly' }
      const landed = await landBelow(scopes, path, change)
      if (landed.ok) onTreeChanged?.()
      return landed
    },
    [latest],
  )
}
