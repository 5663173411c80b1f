import { useReactFlow } from '@xyflow/react'
import { useMemo, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

import { selectConnection } from '../editor/boardSelection.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import type { BoardCanvasInputs } from './boardCanvasInputs.ts'
import type { RouteEditing } from './routeEditingContext.ts'
import { useSteady } from './useSteady.ts'

/** What the lines of a board are given. It stays the same record while no line would be drawn otherwise. */
export function useRouteEditingValue(
  board: BoardCanvasInputs,
  labelEditRequest: RouteEditing['labelEditRequest'],
  openMenu: (target: CanvasMenuTarget, screen: Point) => void,
): RouteEditing {
  const { actions, onSelectionChange, readOnly = false, showEdgeLabels: showLabels = true } = board
  const { screenToFlowPosition } = useReactFlow()
  const manyLines = board.selection.connectionIds.length > 1

  const steady = useSteady({
    setWaypoints: actions.setEdgeRoute,
    setLabelPosition: actions.setEdgeLabelPosition,
    setLabelText: (id: string, label?: string) => actions.updateConnection(id, { label }),
    selectConnection: (id: string) => onSelectionChange(selectConnection(id)),
    openWaypointMenu: (id: string, index: number, screen: Point) =>
      openMenu({ kind: 'edgeHandle', connectionId: id, index }, screen),
    openEdgeMenu: (id: string, screen: Point) => openMenu({ kind: 'edge', connectionId: id }, screen),
    toFlowPosition: (screen: Point) => screenToFlowPosition(screen, { snapToGrid: false }),
    pinRoute: (id: string) => actions.setRouteSource(id, 'manual'),
    unpinRoute: (id: string) => actions.setRouteSource(id, 'auto'),
    resetRoute: (id: string) => board.onResetRoute?.(id),
    setSides: (id, sides) => board.onSetRouteSides?.(id, sides),
  } satisfies Partial<RouteEditing>)
  return useMemo(
    () => ({ ...steady, readOnly, showLabels, manyLines, labelEditRequest }),
    [steady, readOnly, showLabels, manyLines, labelEditRequest],
  )
}

/** Opens the label of a line for writing, from outside the line. */
export function useLabelRequest() {
  const [request, setRequest] = useState<RouteEditing['labelEditRequest']>()
  const editLabel = (connectionId: string) =>
    setRequest((held) => ({ connectionId, nonce: (held?.nonce ?? 0) + 1 }))
  return { request, editLabel }
}
