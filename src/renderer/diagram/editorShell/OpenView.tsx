import './editorShell.css'
import { memo, useDeferredValue, useRef, useState } from 'react'

import { AddPicker } from '../addPicker/AddPicker.tsx'
import { type ArrangeActions, ArrangeSeatContext } from '../canvas/arrangeSeat.ts'
import { EditorDialogs } from '../dialogs/EditorDialogs.tsx'
import { PicturedBoard } from '../picture/PicturedBoard.tsx'
import { useCanvasShortcuts } from '../shortcuts/useCanvasShortcuts.ts'
import { BoardBar } from '../toolbar/BoardBar.tsx'
import { ViewRow } from '../toolbar/ViewRow.tsx'
import { BoardInWords } from './BoardInWords.tsx'
import { useEditor } from './editorContext.ts'
import type { EditorParts } from './editorParts.ts'
import { InspectorDock } from './InspectorDock.tsx'
import { LaidOutView } from './LaidOutView.tsx'
import { PaletteDock } from './PaletteDock.tsx'
import { docksOf, viewBody } from './viewKinds.ts'

// What stands around a board is drawn again only for what it is handed.
const Board = memo(PicturedBoard)
const Bar = memo(BoardBar)
const Palette = memo(PaletteDock)
const Tabs = memo(ViewRow)
const Words = memo(BoardInWords)
const Inspector = memo(InspectorDock)
const Dialogs = memo(EditorDialogs)
const Picker = memo(AddPicker)

/** A view with all that stands around it. */
export function OpenView() {
  const editor = useEditor()
  const { kept: view } = editor
  const [pageBar, setPageBar] = useState<HTMLElement | null>(null)
  const [dockShown, setDockShown] = useState(true)
  const arrangeSeat = useRef<ArrangeActions>(null)
  const takeKeys = useCanvasShortcuts()
  const docks = docksOf(view.kind)
  const { around, beside } = useFollowing(editor)
  return (
    <ArrangeSeatContext value={arrangeSeat}>
      <div ref={takeKeys} className="bk-editor">
        <Tabs {...around} />
        <div className="bk-editor__row" data-look-edge={editor.looking ? '' : undefined}>
          {docks.palette && !editor.readOnly && <Palette {...around} />}
          <div className="bk-editor__view">
            {viewBody(around.view.kind) === 'board' && (
              <Words key={around.view.id} model={around.parts.state.model} view={around.view} />
            )}
            <Bar {...around} onPageBar={setPageBar} />
            {viewBody(view.kind) === 'board' ? (
              <Board />
            ) : (
              <LaidOutView pageBar={pageBar} onDock={setDockShown} />
            )}
          </div>
          {docks.inspector && dockShown && <Inspector {...beside} />}
        </div>
        <Dialogs parts={editor} view={view} />
        <Picker parts={editor} view={view} />
      </div>
    </ArrangeSeatContext>
  )
}

/**
 * What the bars around a board and the inspector beside it are drawn from. Where cards were moved, these follow once
 * the board is drawn, so that a card moves at once, however many buttons hear of it. Nothing else may wait: a field
 * that opens takes the very next key.
 */
function useFollowing(editor: EditorParts) {
  const drawn = useDeferredValue(editor)
  const [now, before] = [editor.state, drawn.state]
  const whole = (parts: EditorParts) => ({ parts, view: parts.kept })
  if (now.geometryVersion === before.geometryVersion || editor.kept.id !== drawn.kept.id) {
    return { around: whole(editor), beside: whole(editor) }
  }
  // The fields of the inspector hold what is written in the record.
  const isSameRecord = now.selectedElement !== undefined && now.selectedElement === before.selectedElement
  return { around: whole(drawn), beside: whole(isSameRecord ? drawn : editor) }
}
