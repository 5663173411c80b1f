import type { CSSProperties } from 'react'

import { tokenVariables } from '#renderer/kit/theme/tokenVariables.ts'

import { ContainerCanvas } from '../container/ContainerCanvas.tsx'
import { EMPTY_SELECTION } from '../editor/boardSelection.ts'
import { EditorContext, useEditor } from '../editorShell/editorContext.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { Layer7Canvas } from '../landscape/Layer7Canvas.tsx'
import { overlayMark } from '../viewSettings/overlayColours.ts'

/** The board, drawn as its picture will be while one is asked for: whole, in the picture's look, with nothing picked. */
export function PicturedBoard() {
  const editor = useEditor()
  const { container, exportOptions, exportTheme } = editor.pictures
  const { mode } = exportTheme.palette
  const look: CSSProperties = exportOptions
    ? { colorScheme: mode, color: 'var(--ink)', ...tokenVariables(mode, exportTheme.tokens?.shades) }
    : {}
  return (
    <div key={editor.diagram.id} ref={container} style={{ display: 'contents', ...look }}>
      <EditorContext value={asPictured(editor)}>
        {editor.diagram.kind === 'layer7' ? <Layer7Canvas /> : <ContainerCanvas />}
      </EditorContext>
    </div>
  )
}

function asPictured(editor: EditorParts): EditorParts {
  const { exportOptions, exportTheme } = editor.pictures
  if (!exportOptions) return editor
  const { showLabels } = exportOptions
  const marks = editor.board.overlay
    .filter(({ faded }) => !faded)
    .flatMap((band) => band.memberIds.map((id) => [id, overlayMark(exportTheme, band)] as const))
  return {
    ...editor,
    state: { ...editor.state, selection: EMPTY_SELECTION },
    view: { ...editor.view, showEdgeLabels: showLabels, containerLabels: showLabels },
    board: { ...editor.board, overlayMarks: new Map(marks) },
  }
}
