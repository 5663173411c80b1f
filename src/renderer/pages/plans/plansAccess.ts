import { createContext, use } from 'react'

import { useScopeSession } from '#renderer/session/useScopeSession.ts'

/** What the pages of plans do with the board behind them; the screen of the open scope lends it. */
export interface PlansAccess {
  /** The view behind is looked at on another day, and so long nothing is changed. */
  readonly looking: boolean
  /** Absent where no board is open behind the page. */
  readonly board: BoardBehind | undefined
  /** Shows a board, on a day where one is given, and takes the plan along. */
  showBoard(planId: string, viewId: string, day?: string): void
  duplicateBoard(viewId: string, asOf: string): void
}

interface BoardBehind {
  /** The day that it shows; nothing for today. */
  readonly day: string | undefined
  show(day: string | undefined): void
}

export const PlansContext = createContext<PlansAccess | undefined>(undefined)

export function usePlansAccess(): PlansAccess {
  const access = use(PlansContext)
  if (!access) throw new Error('no page of plans is around this part of the screen')
  return access
}

/** Whether the person may change plans now. */
export function useMayWritePlans(): boolean {
  const { readOnly } = useScopeSession()
  const { looking } = usePlansAccess()
  return !readOnly && !looking
}
