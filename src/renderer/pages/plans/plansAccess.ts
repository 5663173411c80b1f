import { createContext, use } from 'react'

import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { AnyFinding } from '#renderer/model/findings/findingKeys.ts'
import type { LifecycleDates } from '#renderer/model/kinds/lifecycle.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { LandPeopleMoves } from '#renderer/shell/writing/useLandPeopleMoves.ts'

/** What the pages of plans do with the open scope and the board behind them; its screen lends it. */
export interface PlansAccess {
  /** The scope may not be changed. */
  readonly readOnly: boolean
  /** The view behind is looked at on another day, and so long nothing is changed. */
  readonly looking: boolean
  readonly writes: PlanWrites
  /** Ends and begins assignments in whichever scopes keep them. */
  readonly landMoves: LandPeopleMoves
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

/** Each is one step. It answers whether the change stands, or the id of what it made. */
interface PlanWrites {
  addTransition(title: string): string | undefined
  updateTransition(id: string, patch: Patch<Transition>, typedIn?: string): boolean
  removeTransition(id: string): boolean
  shiftTransition(id: string, days: number): boolean
  updateElementDates(id: string, dates: LifecycleDates | undefined): boolean
  port(planId: string, connectionId: string, toId: string, on: string): boolean
  portAll(planId: string, toId: string, on: string): boolean
  unport(planId: string, connectionId: string): boolean
  acceptInterface(relationId: string): boolean
  markIntended(finding: AnyFinding, reason: string): boolean
  takeBackMark(id: string): boolean
}

export const PlansContext = createContext<PlansAccess | undefined>(undefined)

export function usePlansAccess(): PlansAccess {
  const access = use(PlansContext)
  if (!access) throw new Error('no page of plans is around this part of the screen')
  return access
}

/** Whether the person may change plans now. */
export function useMayWritePlans(): boolean {
  const { readOnly, looking } = usePlansAccess()
  return !readOnly && !looking
}
