import { type OnSelectionChangeParams, useReactFlow } from '@xyflow/react'
import type { MouseEvent } from 'react'

import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import {
  type BoardSelection,
  EMPTY_SELECTION,
  selectConnection,
  selectDomainGroup,
  selectElement,
} from '../edits/boardSelection.ts'
import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { groupAt } from '../landscape/landingAt.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import { type PickedSets, selectionFrom } from './selectionMirror.ts'

const PANE = { kind: 'pane' } as const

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
  /** Whoever is writing about something else is asked before the menu comes. */
  const openOnce = (open: () => void, event: Pick<Event, 'preventDefault'>, selected?: BoardSelection) => {
    event.preventDefault()
    if (selected) panel.choose(selected, open)
    else open()
  }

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
      // Another bend on a bend would only kink the line.
      const isOnBend = event.target instanceof Element && event.target.closest('.bk-bend') !== null
      if (isAsked) clicks.handleLineDoubleClick(id)
      else if (!isOnBend) actions.addBend(id, placeOf(event), routeFor(diagram, id))
    },

    onNodeContextMenu(event: MouseEvent, { id }: BoardNode) {
      if (elementIds.length > 1 && elementIds.includes(id)) {
        menu.openAtPointer({ kind: 'selection', elementIds }, event)
        return
      }
      const open = () => menu.openAtPointer({ kind: 'node', elementId: id }, event)
      openOnce(open, event, elementIds.length === 1 && elementIds[0] === id ? undefined : selectElement(id))
    },
    onEdgeContextMenu(event: MouseEvent, { id }: BoardEdge) {
      const open = () => menu.openAtPointer({ kind: 'edge', connectionId: id }, event)
      const isPicked = connectionIds.length === 1 && connectionIds[0] === id
      openOnce(open, event, isPicked ? undefined : selectConnection(id))
    },
    onSelectionContextMenu: (event: MouseEvent, nodes: BoardNode[]) => {
      menu.openAtPointer({ kind: 'selection', elementIds: nodes.map(({ id }) => id) }, event)
    },
    onPaneContextMenu(event: MouseEvent | globalThis.MouseEvent) {
      if (!(event.target instanceof Element && event.target.classList.contains('react-flow__pane'))) return
      line.stop()
      const groupId = readOnly ? undefined : groupAt(diagram, placeOf(event as MouseEvent))
      const target = groupId === undefined ? PANE : { kind: 'group' as const, groupId }
      const isPicked = groupId === undefined || domainGroups.includes(groupId)
      const open = () => menu.openAtPointer(target, event as MouseEvent)
      openOnce(open, event, isPicked ? undefined : selectDomainGroup(groupId))
    },
  }
}
