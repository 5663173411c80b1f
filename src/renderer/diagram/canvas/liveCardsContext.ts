import { createContext, useContext } from 'react'

import type { CardMove } from '../edits/placementEdits.ts'

/** By this a gesture on something else takes cards along. */
export interface LiveCards {
  /** Shows cards where these say, and their lines as on the way. */
  place(cards: readonly CardMove[]): void
  backToStored(): void
}

export const LiveCardsContext = createContext<LiveCards>({ place: () => {}, backToStored: () => {} })

export function useLiveCards(): LiveCards {
  return useContext(LiveCardsContext)
}
