import { useCallback } from 'react'

import {
  type AnalysisChange,
  landAnalysis,
  type LandedAnalysis,
  type LandsAnalysis,
} from '#renderer/model/repositories/landAnalysis.ts'

import { useLatest } from '../places/useLatest.ts'

export interface LandAnalysisInput extends LandsAnalysis {
  /** Whether the person may change anything at all. */
  mayChange(): boolean
  onTreeChanged?(): void
}

/** Changes the analysis of several scopes at once. */
export function useLandAnalysis(
  input: LandAnalysisInput,
): (paths: readonly string[], change: AnalysisChange) => Promise<LandedAnalysis> {
  const latest = useLatest(input)
  return useCallback(
    async (paths, change) => {
      const { mayChange, onTreeChanged, scope } = latest.current
      if (!mayChange()) return { ok: false, reason: 'readOnly' }
      const landed = await landAnalysis(latest.current, paths, change)
      if (landed.changed?.some((path) => path !== scope)) onTreeChanged?.()
      return landed
    },
    [latest],
  )
}
