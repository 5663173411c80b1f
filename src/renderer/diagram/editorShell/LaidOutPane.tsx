/*
 * Draws a view that is not a board by handing the scope's page renderer a bundle of values and
 * callbacks. Selection goes out as an element id and comes back through the panel, and additions
 * go through the editor's actions. A technology view also gets the inspector inside its page, a
 * way to change the day and, when writable, deletion. Without a page renderer the container stays
 * empty.
 */
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { EMPTY_SELECTION, selectElement } from '../editor/boardSelection.ts'
import type { EditorParts, LaidOutView as ViewGiven } from './editorParts.ts'
import { SelectionInspector } from './SelectionInspector.tsx'

interface LaidOutViewProps {
  readonly parts: EditorParts
  /** As it is shown. */
  readonly view: StoredDiagram
  readonly pageBar: HTMLElement | null
  readonly onDock: (shown: boolean) => void
}

/** A view that is no board, on the page that the scope draws for it. */
export function LaidOutView({ parts, view, pageBar, onDock }: LaidOutViewProps) {
  const { props, state, view: settings } = parts
  const given: ViewGiven = {
    readOnly: parts.readOnly,
    pageBar,
    outline: { width: settings.outlineWidth, onWidth: settings.setOutlineWidth },
    day: dayOf(parts, view),
    ...(state.selectedElement && { selectedId: state.selectedElement.id }),
    // The page reports a cleared selection as undefined, which becomes the empty selection.
    onSelect: (id) => parts.panel.choose(id === undefined ? EMPTY_SELECTION : selectElement(id)),
    onAdd: state.actions.addElement,
    onDock,
    ...(view.kind === 'technology' && {
      record: <SelectionInspector parts={parts} view={view} />,
      onDay: (day?: string) => parts.board.viewing.show(view.id, day),
      ...(!parts.readOnly && { onDelete: parts.deletes.setDeleteTarget }),
    }),
  }
  return <div className="bk-editor__page">{props.pages?.render(view, given)}</div>
}

/**
 * Keeping the day is offered while another one is being looked at and the editor may write;
 * otherwise the callback is absent, so a page can test for it.
 */
function dayOf({ looking, writable, board, state }: EditorParts, { id, asOf }: StoredDiagram) {
  const { show, forget } = board.viewing
  return {
    looking,
    onChange: (day?: string) => show(id, day),
    ...(writable &&
      looking && {
        // The day is that of the view as shown when this was drawn. It is stored first, and then
        // the passing look at it is dropped.
        onKeep() {
          state.actions.setAsOf(asOf)
          forget(id)
        },
      }),
  }
}
