/*
 * Puts together the one object that menu items read the board from and act through. Most of it
 * passes on the board's inputs under the menu's names, while the acts that need the canvas's own
 * state come from the caller. Optional acts that the board does not answer are left out as keys,
 * so their presence can be tested. The order of the spreads matters, since later keys replace
 * earlier ones.
 */
import { useReactFlow } from '@xyflow/react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { selectElement } from '../editor/boardSelection.ts'
import type { BoardNode } from '../items/boardItems.ts'
import type { CanvasMenuHost } from '../menu/canvasMenu.ts'
import { rectOfNode } from './alignmentGuides.ts'
import type { BoardCanvasInputs } from './boardCanvasInputs.ts'

type OwnActs = Pick<
  CanvasMenuHost,
  'align' | 'distribute' | 'editLabel' | 'fitView' | 'pickIcon' | 'startConnection'
>

/** What the items of the board's menus act through. */
export function useMenuHost(board: BoardCanvasInputs, own: OwnActs): CanvasMenuHost {
  const { t } = useStrings()
  const { getNodes } = useReactFlow<BoardNode>()
  // Taken out as constants so that the checks below still hold for the compiler inside the arrow
  // functions.
  const { onSelectionChange, onAddByDrop, onAddDomainGroupByDrop, onAddExistingAt } = board
  return {
    model: board.model,
    diagram: board.diagram,
    actions: board.actions,
    selection: board.selection,
    setSelection: onSelectionChange,
    translate: t,
    // A getter, so each read measures the nodes as they are at that moment. Spreading the host
    // into another object would read it once and keep that answer.
    get nodeBounds() {
      return getNodes().map((node) => ({ id: node.id, ...rectOfNode(node, node.position) }))
    },
    clipboardRef: board.clipboardRef,
    pasteCountRef: board.pasteCountRef,
    ...(onAddByDrop && { addElementAt: (kind, at) => onAddByDrop(kind, at) }),
    ...(onAddDomainGroupByDrop && { addDomainGroupAt: (at) => onAddDomainGroupByDrop(at) }),
    ...(onAddExistingAt && { addExistingAt: (position) => onAddExistingAt({ position }) }),
    ...given({
      resolveDrop: board.resolveDrop,
      openApplication: board.onElementDoubleClick,
      createContainer: board.onCreateContainer,
      createDrawing: board.onCreateDrawing,
      openDocumentation: board.onOpenDocumentation,
      requestRename: board.onRequestRename,
      requestDelete: board.onRequestDeleteElement,
      requestDeleteConnection: board.onRequestDeleteConnection,
      requestDeleteSelection: board.onRequestDeleteSelection,
      tidy: board.onTidy,
      routeConnections: board.onRouteConnections,
      routeConnectionsAll: board.onRouteConnectionsAll,
      resetRoute: board.onResetRoute,
      setRouteSides: board.onSetRouteSides,
      intercept: board.onMenuAction,
    }),
    // Unlike the acts above, both toggles are present on every host and do nothing when the board
    // has no handler.
    toggleGrid: () => board.onToggleShowGrid?.(),
    toggleSnap: () => board.onToggleSnapToGrid?.(),
    ...own,
    // Must stay after the spread of own, which brings a startConnection too and would replace this
    // one. The element is selected first, then the caller's act runs.
    startConnection(elementId) {
      onSelectionChange(selectElement(elementId))
      own.startConnection(elementId)
    },
  }
}

/** Leaves out what nobody answers: a menu offers only what there is. */
function given<Acts extends object>(acts: Acts): { [act in keyof Acts]?: NonNullable<Acts[act]> } {
  // Only undefined is dropped: a tidy that is set stays, a resetRoute that is undefined loses its
  // key. The cast gives back the key names that the entries lose.
  return Object.fromEntries(Object.entries(acts).filter(([, act]) => act !== undefined)) as {
    [act in keyof Acts]?: NonNullable<Acts[act]>
  }
}
