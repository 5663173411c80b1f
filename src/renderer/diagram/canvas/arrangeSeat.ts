import { createContext, type RefObject, useContext, useEffect } from 'react'

import type { AlignAxis, DistributeAxis } from '#renderer/geometry/alignment.ts'

/** What the canvas lends to whoever arranges the selected cards from outside it. */
export interface ArrangeActions {
  align(axis: AlignAxis): void
  distribute(axis: DistributeAxis): void
  group(): void
}

export const ArrangeSeatContext = createContext<RefObject<ArrangeActions | null>>({ current: null })

/** Lends the actions for as long as the canvas is there. */
export function useTakeArrangeSeat(actions: ArrangeActions): void {
  const seatRef = useContext(ArrangeSeatContext)
  useEffect(() => {
    seatRef.current = actions
    return () => {
      seatRef.current = null
    }
  })
}
