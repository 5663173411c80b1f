/** What a box is to the unit that moves. */
export type MoveState = 'current' | 'moving' | 'none' | 'ok' | 'warn'

/** A move under way, of which the boxes are the places to go to. The organisation’s own box is the top. */
export interface ChartMoving {
  stateOf(unitId: string): MoveState
  /** Where the unit is to go, as far as that is chosen. */
  readonly target: string | undefined
}

export function isOpenTo(state: MoveState | undefined): boolean {
  return state === 'ok' || state === 'warn'
}
