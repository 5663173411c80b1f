/*
 * Draws a view that is not a board, reading the editor from context and passing a bundle of values
 * and callbacks to the scope's page renderer. The bundle carries the selection, the outline width,
 * the day looked at and the entries of the "more" menu. Changes come back through the panel, the
 * actions and the viewing state, so the page needs no knowledge of the editor.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { EMPTY_SELECTION, isSelectionEmpty, selectElement } from '../edits/boardSelection.ts'
import { moreEntries } from '../toolbar/viewActs.ts'
import { useEditor } from './editorContext.ts'
import type { EditorParts, LaidOutView as ViewGiven } from './editorParts.ts'
import { SelectionInspector } from './SelectionInspector.tsx'

interface LaidOutViewProps {
  /**
   * Null at first: the element arrives once the bar above the view has been drawn.
   */
  readonly pageBar: HTMLElement | null
  /**
   * False takes the inspector column away, even for a kind of view that has one.
   */
  readonly onDock: (shown: boolean) => void
}

/** A view that is no board, on the page that the scope draws for it. */
export function LaidOutView({ pageBar, onDock }: LaidOutViewProps) {
  const { t } = useStrings()
  const editor = useEditor()
  // The diagram is the view as shown, so the page follows a day that is merely being looked at.
  const { props, state, diagram: view, view: settings } = editor
  const given: ViewGiven = {
    readOnly: editor.readOnly,
    pageBar,
    more: moreEntries(editor, t),
    outline: { width: settings.outlineWidth, onWidth: settings.setOutlineWidth },
    day: dayOf(editor),
    ...(state.selectedElement && { selectedId: state.selectedElement.id }),
    onSelect: (id) => editor.panel.choose(id === undefined ? EMPTY_SELECTION : selectElement(id)),
    onAdd: state.actions.addElement,
    onDock,
    ...(view.kind === 'technology' && {
      record: !isSelectionEmpty(state.selection) && <SelectionInspector />,
      ...(!editor.readOnly && { onDelete: editor.deletes.setDeleteTarget }),
    }),
  }
  return <div className="bk-editor__page">{props.pages?.render(view, given)}</div>
}

function dayOf({ looking, writable, viewing, state, diagram }: EditorParts) {
  const { id, asOf } = diagram
  return {
    looking,
    onChange: (day?: string) => viewing.show(id, day),
    ...(writable &&
      looking && {
        // Stores the day shown, then ends the look at it.
        onKeep() {
          state.actions.setAsOf(asOf)
          viewing.forget(id)
        },
      }),
  }
}
