import { createContext, useContext } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

/** What a line may ask of the board that it is drawn on. */
export interface RouteEditing {
  readonly readOnly: boolean
  readonly showLabels: boolean
  /** More than one line is selected: then none shows its handles. */
  readonly manyLines: boolean
  setWaypoints(lineId: string, waypoints: readonly Point[]): void
  setLabelPosition(lineId: string, position: Point): void
  /** Without a text the label is taken away. */
  setLabelText(lineId: string, label?: string): void
  selectConnection(lineId: string): void
  openWaypointMenu(lineId: string, index: number, screen: Point): void
  openEdgeMenu(lineId: string, screen: Point): void
  toFlowPosition(screen: Point): Point
  /** Opens the label of a line for writing, once for each request. */
  readonly labelEditRequest?: { readonly connectionId: string } | undefined
}

const NOTHING = () => {}

const READ_ONLY: RouteEditing = {
  readOnly: true,
  showLabels: true,
  manyLines: false,
  setWaypoints: NOTHING,
  setLabelPosition: NOTHING,
  setLabelText: NOTHING,
  selectConnection: NOTHING,
  openWaypointMenu: NOTHING,
  openEdgeMenu: NOTHING,
  toFlowPosition: (screen) => screen,
}

export const RouteEditingContext = createContext(READ_ONLY)

export function useRouteEditing(): RouteEditing {
  return useContext(RouteEditingContext)
}
