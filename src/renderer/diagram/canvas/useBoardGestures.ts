import { type OnSelectionChangeParams, useReactFlow } from '@xyflow/react'
import type { MouseEvent } from 'react'

import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import {
  EMPTY_SELECTION,
  selectConnection,
  selectDomainGroup,
  selectElement,
} from '../edits/boardSelection.ts'
import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { groupAt } from '../landscape/landingAt.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import { type PickedSets, selectionFrom } from './selectionMirror.ts'

interface BoardParts {
  readonly shown: PickedSets
  readonly menu: { openAtPointer(target: CanvasMenuTarget, event: MouseEvent): boolean }
  readonly line: { stop(): void }
}

/** What presses on cards, lines and the empty board do. */
export function useBoardGestures({ shown, menu, line }: BoardParts) {
  const { state, panel, diagram, readOnly, clicks } = useEditor()
  const { selection, actions } = state
  const { screenToFlowPosition } = useReactFlow()
  // What lies under the pointer, also where cards snap to the grid.
  const placeOf = ({ clientX, clientY }: MouseEvent) =>
    screenToFlowPosition({ x: clientX, y: clientY }, { snapToGrid: false })
  const { elementIds, connectionIds, domainGroups } = selection

  return {
    onSelectionChange(picked: OnSelectionChangeParams<BoardNode, BoardEdge>) {
      const next = selectionFrom(picked, selection, shown)
      if (next) panel.choose(next)
    },
    onPaneClick(event: MouseEvent) {
      line.stop()
      const groupId = groupAt(diagram, placeOf(event))
      panel.choose(groupId === undefined ? EMPTY_SELECTION : selectDomainGroup(groupId))
    },
    /** The canvas itself leaves a card that is pressed among several as it is. */
    onNodeClick({ shiftKey }: MouseEvent, { id }: BoardNode) {
      const isOneOfSeveral = elementIds.includes(id) && elementIds.length + connectionIds.length > 1
      if (isOneOfSeveral && !shiftKey) panel.choose(selectElement(id))
    },
    onNodeDoubleClick: (_: unknown, { id }: BoardNode) => clicks.handleDoubleClick(id),
    onEdgeDoubleClick(event: MouseEvent, { id }: BoardEdge) {
      const isAsked = diagram.kind === 'layer7'
      if (!isAsked && readOnly) return
      event.preventDefault()
      event.stopPropagation()
      if (isAsked) clicks.handleLineDoubleClick(id)
      else actions.addBend(id, placeOf(event), routeFor(diagram, id))
    },

    onNodeContextMenu(event: MouseEvent, { id }: BoardNode) {
      if (elementIds.length > 1 && elementIds.includes(id)) {
        menu.openAtPointer({ kind: 'selection', elementIds }, event)
        return
      }
      if (elementIds.length !== 1 || elementIds[0] !== id) panel.choose(selectElement(id))
      menu.openAtPointer({ kind: 'node', elementId: id }, event)
    },
    onEdgeContextMenu(event: MouseEvent, { id }: BoardEdge) {
      if (connectionIds.length !== 1 || connectionIds[0] !== id) panel.choose(selectConnection(id))
      menu.openAtPointer({ kind: 'edge', connectionId: id }, event)
    },
    onSelectionContextMenu: (event: MouseEvent, nodes: BoardNode[]) => {
      menu.openAtPointer({ kind: 'selection', elementIds: nodes.map(({ id }) => id) }, event)
    },
    onPaneContextMenu(event: MouseEvent | globalThis.MouseEvent) {
      if (!(event.target instanceof Element && event.target.classList.contains('react-flow__pane'))) return
      line.stop()
      const groupId = groupAt(diagram, placeOf(event as MouseEvent))
      if (groupId === undefined || !menu.openAtPointer({ kind: 'group', groupId }, event as MouseEvent)) {
        menu.openAtPointer({ kind: 'pane' }, event as MouseEvent)
      } else if (!domainGroups.includes(groupId)) {
        panel.choose(selectDomainGroup(groupId))
      }
    },
  }
}
