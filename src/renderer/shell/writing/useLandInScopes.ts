import { useCallback } from 'react'

import {
  landInScopes,
  type LandsInScopes,
  type ScopeCommands,
  type LandedInScopes,
} from '#renderer/model/repositories/landInScopes.ts'

import { useLatest } from '../places/useLatest.ts'

export interface LandInScopesInput extends LandsInScopes {
  /** Whether the person may change anything at all. */
  mayChange(): boolean
}

/** Lands commands in several scopes; a manager moves those whom they manage also where they only read. */
export function useLandInScopes(
  input: LandInScopesInput,
): (asked: ReadonlyMap<string, ScopeCommands>, barrier?: string) => Promise<LandedInScopes> {
  const latest = useLatest(input)
  return useCallback(
    async (asked, barrier) => {
      const { manages, mayChange } = latest.current
      if (!manages && !mayChange()) return { ok: false, reason: 'readOnly' }
      return landInScopes(latest.current, asked, barrier)
    },
    [latest],
  )
}

export type LandInScopes = ReturnType<typeof useLandInScopes>
