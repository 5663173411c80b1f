import { useCallback } from 'react'

import {
  type ChangeAcross,
  landAcross,
  type LandedAcross,
  type LandsAcross,
} from '#renderer/model/repositories/landAcross.ts'

import { useLatest } from '../places/useLatest.ts'

export interface ChangeAcrossInput extends LandsAcross {
  /** Whether the person may change anything at all. */
  mayChange(): boolean
  onTreeChanged?(): void
}

/** Changes the analysis of several scopes at once. */
export function useChangeAcross(
  input: ChangeAcrossInput,
): (paths: readonly string[], change: ChangeAcross) => Promise<LandedAcross> {
  const latest = useLatest(input)
  return useCallback(
    async (paths, change) => {
      const { mayChange, onTreeChanged, scope } = latest.current
      if (!mayChange()) return { ok: false, reason: 'readOnly' }
      const landed = await landAcross(latest.current, paths, change)
      if (landed.changed?.some((path) => path !== scope)) onTreeChanged?.()
      return landed
    },
    [latest],
  )
}
