import '#renderer/kit/tabs/spoken.css'
import './editorShell.css'
import { memo, useDeferredValue, useState } from 'react'

import { AddPicker } from '../addPicker/AddPicker.tsx'
import { EditorDialogs } from '../dialogs/EditorDialogs.tsx'
import { differInPlaces } from '../items/keepUnchanged.ts'
import { PicturedBoard } from '../picture/PicturedBoard.tsx'
import { useCanvasShortcuts } from '../shortcuts/useCanvasShortcuts.ts'
import { BoardBar } from '../toolbar/BoardBar.tsx'
import { ViewRow } from '../toolbar/ViewRow.tsx'
import { BoardInWords } from './BoardInWords.tsx'
import { EditorContext } from './editorContext.ts'
import type { EditorParts } from './editorParts.ts'
import { InspectorDock } from './InspectorDock.tsx'
import { LaidOutView } from './LaidOutView.tsx'
import { PaletteDock } from './PaletteDock.tsx'
import { docksOf, hasOwnBar, hasOwnHeading, viewBody } from './viewKinds.ts'

// What stands around a board is drawn again only when the editor that it reads is another.
const Board = memo(PicturedBoard)
const Bar = memo(BoardBar)
const Palette = memo(PaletteDock)
const Tabs = memo(ViewRow)
const Words = memo(BoardInWords)
const Inspector = memo(InspectorDock)
const Dialogs = memo(EditorDialogs)
const Picker = memo(AddPicker)

/**
 * A view with all that stands around it. Each part has a context of its own beside the others, never inside one: React
 * runs every reader below a context that changes, also where a nearer one hands it the same as before.
 */
export function OpenView({ editor }: { readonly editor: EditorParts }) {
  const [pageBar, setPageBar] = useState<HTMLElement | null>(null)
  const [dockShown, setDockShown] = useState(true)
  const takeKeys = useCanvasShortcuts(editor)
  const { around, beside } = useFollowing(editor)
  const { kind } = editor.kept
  const docks = docksOf(kind)
  return (
    <div ref={takeKeys} className="bk-editor">
      <EditorContext value={around}>
        <Tabs />
      </EditorContext>
      <div className="bk-editor__row" data-look-edge={editor.looking ? '' : undefined}>
        <EditorContext value={around}>{docks.palette && !editor.readOnly && <Palette />}</EditorContext>
        <div className="bk-editor__view">
          <EditorContext value={around}>
            {viewBody(around.kept.kind) === 'board' ? (
              <Words key={around.kept.id} model={around.state.model} view={around.kept} />
            ) : (
              !hasOwnHeading(around.kept.kind) && <h1 className="kit-spoken">{around.kept.name}</h1>
            )}
            {!hasOwnBar(kind) && <Bar onPageBar={setPageBar} />}
          </EditorContext>
          <EditorContext value={editor}>
            {viewBody(kind) === 'board' ? <Board /> : <LaidOutView pageBar={pageBar} onDock={setDockShown} />}
          </EditorContext>
        </div>
        <EditorContext value={beside}>{docks.inspector && dockShown && <Inspector />}</EditorContext>
      </div>
      <EditorContext value={editor}>
        <Dialogs />
        <Picker />
      </EditorContext>
    </div>
  )
}

/**
 * The editor as the bars around a board and the inspector beside it read it. Where cards were moved, these follow once
 * the board is drawn, so that a card moves at once, however many buttons hear of it. Nothing else may wait: a field
 * that opens takes the very next key.
 */
function useFollowing(editor: EditorParts) {
  const drawn = useDeferredValue(editor)
  const [now, before] = [editor.state, drawn.state]
  if (editor.kept.id !== drawn.kept.id || !hasMoved(editor, drawn)) {
    return { around: editor, beside: editor }
  }
  // The fields of the inspector hold what is written in the record.
  const isSameRecord = now.selectedElement !== undefined && now.selectedElement === before.selectedElement
  return { around: drawn, beside: isSameRecord ? drawn : editor }
}

function hasMoved({ state: now, kept }: EditorParts, { state: before, kept: last }: EditorParts): boolean {
  if (now.geometryVersion !== before.geometryVersion) return true
  // What an undo or somebody else has moved is not counted.
  return (
    now.model !== before.model &&
    differInPlaces({ model: now.model, diagram: kept }, { model: before.model, diagram: last })
  )
}
