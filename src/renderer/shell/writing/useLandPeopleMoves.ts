import { useCallback } from 'react'

import {
  landPeopleMoves,
  type LandsPeople,
  type MovesInScope,
  type PeopleMoved,
} from '#renderer/model/repositories/landPeopleMoves.ts'

import { useLatest } from '../places/useLatest.ts'

export interface LandPeopleMovesInput extends LandsPeople {
  /** Whether the person may change anything at all. */
  mayChange(): boolean
}

/** Moves people between roles in several scopes; a manager also those whom they manage where they only read. */
export function useLandPeopleMoves(
  input: LandPeopleMovesInput,
): (moves: ReadonlyMap<string, MovesInScope>, barrier?: string) => Promise<PeopleMoved> {
  const latest = useLatest(input)
  return useCallback(
    async (moves, barrier) => {
      const { manages, mayChange } = latest.current
      if (!manages && !mayChange()) return { ok: false, reason: 'readOnly' }
      return landPeopleMoves(latest.current, moves, barrier)
    },
    [latest],
  )
}

export type LandPeopleMoves = ReturnType<typeof useLandPeopleMoves>
