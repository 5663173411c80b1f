/*
 * Wires the parts of the editor to the canvas shortcuts and returns the setter that these give
 * back. Undo and redo come from the session, selecting goes through the panel, and deleting, menus
 * and help go to the parts that own them.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { useCanvasShortcuts } from '../shortcuts/useCanvasShortcuts.ts'
import { levelUpOf } from '../toolbar/levels.ts'
import type { EditorParts } from './editorParts.ts'

/** The keys of the editor. Answers the setter for the element in which they hold. */
export function useKeyboard(
  parts: EditorParts,
  diagram: StoredDiagram | undefined,
): (container: HTMLElement | null) => void {
  const { t } = useStrings()
  const { undo, redo } = useScopeSession()
  const { props, state, panel, readOnly, requests, deletes, dialogs } = parts
  const { model, selection, selectedElement, selectedConnection, actions } = state

  return useCanvasShortcuts({
    readOnly,
    model,
    diagram,
    selection,
    selectedElement,
    selectedConnection,
    actions,
    setSelection: panel.choose,
    undo,
    redo,
    hostOwnsUndo: props.hostOwnsUndo,
    clipboardRef: parts.clipboardRef,
    pasteCountRef: parts.pasteCountRef,
    copyName: (name) => t('menu.copyName', { name }),
    onForceSave: props.onForceSave,
    onShowHelp: dialogs.openHelp,
    onRequestDeleteElement: deletes.setDeleteTarget,
    onRequestDeleteConnection: deletes.requestDeleteConnection,
    onRequestDeleteSelection: deletes.requestDeleteSelection,
    onOpenContextMenu: () => requests.requestMenu('open'),
    onRequestRename: () => requests.requestMenu('rename'),
    // Takes the same path as a double click on the selected element, and does nothing without one.
    onLevelIn() {
      if (selectedElement) parts.clicks.handleDoubleClick(selectedElement.id)
    },
    // `cameFrom` is passed along so that the level above can depend on where the person came from.
    // Without a view or a level above, nothing happens.
    onLevelOut() {
      const up = diagram && levelUpOf(model, diagram, parts.cameFrom)
      if (up) parts.showView(up.id)
    },
  })
}
