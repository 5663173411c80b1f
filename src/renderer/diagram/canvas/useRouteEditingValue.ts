/*
 * Gathers what the lines of a board need to draw and edit themselves, and holds the request to
 * write a label. The callbacks go through useSteady and the plain values through a memo, so that a
 * render of the board alone does not hand the lines a new record.
 */
import { useReactFlow } from '@xyflow/react'
import { useMemo, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { selectConnection } from '../edits/boardSelection.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import { labelsOn } from '../viewSettings/useViewSettings.ts'
import type { RouteEditing } from './routeEditingContext.ts'

/** What the lines of a board are given. It stays the same record while no line would be drawn otherwise. */
export function useRouteEditingValue(
  labelEditRequest: RouteEditing['labelEditRequest'],
  openMenu: (target: CanvasMenuTarget, screen: Point) => void,
): RouteEditing {
  const { state, panel, diagram, readOnly, view } = useEditor()
  const { actions, selection } = state
  const showLabels = labelsOn(view, diagram)
  const { screenToFlowPosition } = useReactFlow()
  // A yes or no instead of the count: going from 2 to 3 selected lines changes nothing, going from
  // 1 to 2 does.
  const manyLines = selection.connectionIds.length > 1

  const steady = useSteady({
    setWaypoints: actions.setEdgeRoute,
    setLabelPosition: (id, position) => actions.setEdgeLabelPosition(id, position, routeFor(diagram, id)),
    setLabelText: (id: string, label?: string) => actions.updateConnection(id, { label }),
    selectConnection: (id: string) => panel.choose(selectConnection(id)),
    openWaypointMenu: (id: string, index: number, screen: Point) =>
      openMenu({ kind: 'edgeHandle', connectionId: id, index }, screen),
    openEdgeMenu: (id: string, screen: Point) => openMenu({ kind: 'edge', connectionId: id }, screen),
    // Snapping is switched off here, so the point stays exactly where the pointer is, whatever
    // grid the board has.
    toFlowPosition: (screen: Point) => screenToFlowPosition(screen, { snapToGrid: false }),
  } satisfies Partial<RouteEditing>)
  // This holds only as long as useSteady keeps returning the same object; a fresh one at each
  // render would rebuild the record every time.
  return useMemo(
    () => ({ ...steady, readOnly, showLabels, manyLines, labelEditRequest }),
    [steady, readOnly, showLabels, manyLines, labelEditRequest],
  )
}

/** Opens the label of a line for writing, from outside the line. */
export function useLabelRequest() {
  const [request, setRequest] = useState<RouteEditing['labelEditRequest']>()
  // Each call makes a new object, so asking twice for the same line counts as two requests for a
  // reader that compares by identity, as useOpenForWriting does.
  const editLabel = (connectionId: string) => setRequest({ connectionId })
  return { request, editLabel }
}
