import './boardEditor.css'
import { ReactFlowProvider } from '@xyflow/react'
import { memo, useDeferredValue, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LogoLibraryProvider } from '#renderer/kit/logos/LogoLibraryProvider.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { AddPicker } from '../addPicker/AddPicker.tsx'
import { type ArrangeActions, ArrangeSeatContext } from '../canvas/arrangeSeat.ts'
import { EditorDialogs } from '../dialogs/EditorDialogs.tsx'
import { BoardBar } from '../toolbar/BoardBar.tsx'
import { ViewRow } from '../toolbar/ViewRow.tsx'
import { BoardInWords } from './BoardInWords.tsx'
import { BoardCanvas } from './BoardPane.tsx'
import type { EditorParts, EditorProps } from './editorParts.ts'
import { InspectorDock } from './InspectorDock.tsx'
import { LaidOutView } from './LaidOutPane.tsx'
import { NoView } from './NoView.tsx'
import { PaletteDock } from './PaletteDock.tsx'
import { useEditorParts } from './useEditorParts.ts'
import { docksOf, viewBody } from './viewKinds.ts'

// What stands around a board is drawn again only for what it is handed.
const Board = memo(BoardCanvas)
const Bar = memo(BoardBar)
const Palette = memo(PaletteDock)
const Tabs = memo(ViewRow)
const Words = memo(BoardInWords)
const Inspector = memo(InspectorDock)
const Dialogs = memo(EditorDialogs)
const Picker = memo(AddPicker)

/** The editor of the views of an open scope. */
export function SolutionDesignEditor(props: EditorProps) {
  return (
    <ReactFlowProvider>
      <LogoLibraryProvider library={useScopeSession().logoLibrary}>
        <EditorBody {...props} />
      </LogoLibraryProvider>
    </ReactFlowProvider>
  )
}

function EditorBody(props: EditorProps) {
  const { t } = useStrings()
  const { parts, activeDiagram, setWrapperNode } = useEditorParts(props)
  if (activeDiagram) return <OpenView parts={parts} view={activeDiagram} setWrapperNode={setWrapperNode} />
  return parts.state.model.diagrams.length === 0 ? (
    <NoView {...parts.props} />
  ) : (
    <p className="bk-noview">{t('error.diagramNotFound')}</p>
  )
}

interface OpenViewProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
  readonly setWrapperNode: (node: HTMLElement | null) => void
}

function OpenView({ parts, view, setWrapperNode }: OpenViewProps) {
  const [pageBar, setPageBar] = useState<HTMLElement | null>(null)
  const [dockShown, setDockShown] = useState(true)
  const arrangeSeat = useRef<ArrangeActions>(null)
  const docks = docksOf(view.kind)
  const shown = parts.board.shownDiagram ?? view
  const { around, beside } = useFollowing(parts, view)
  return (
    <ArrangeSeatContext value={arrangeSeat}>
      <div ref={setWrapperNode} className="bk-editor">
        <Tabs {...around} />
        <div className="bk-editor__row" data-look-edge={parts.looking ? '' : undefined}>
          {docks.palette && !parts.readOnly && <Palette {...around} />}
          <div className="bk-editor__view">
            {viewBody(around.view.kind) === 'board' && (
              <Words key={around.view.id} model={around.parts.state.model} view={around.view} />
            )}
            <Bar {...around} onPageBar={setPageBar} />
            {viewBody(view.kind) === 'board' ? (
              <Board parts={parts} view={shown} />
            ) : (
              <LaidOutView parts={parts} view={shown} pageBar={pageBar} onDock={setDockShown} />
            )}
          </div>
          {docks.inspector && dockShown && <Inspector {...beside} />}
        </div>
        <Dialogs parts={parts} view={view} />
        <Picker parts={parts} view={view} />
      </div>
    </ArrangeSeatContext>
  )
}

/**
 * What the bars around a board and the inspector beside it are drawn from. Where cards were moved, these follow once
 * the board is drawn, so that a card moves at once, however many buttons hear of it. Nothing else may wait: a field
 * that opens takes the very next key.
 */
function useFollowing(parts: EditorParts, view: StoredDiagram) {
  const now = { parts, view }
  const drawn = { parts: useDeferredValue(parts), view: useDeferredValue(view) }
  const [state, before] = [parts.state, drawn.parts.state]
  if (state.geometryVersion === before.geometryVersion || view.id !== drawn.view.id) {
    return { around: now, beside: now }
  }
  // The fields of the inspector hold what is written in the record.
  const isSameRecord = state.selectedElement !== undefined && state.selectedElement === before.selectedElement
  return { around: drawn, beside: isSameRecord ? drawn : now }
}
