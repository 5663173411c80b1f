import { ContainerCanvas } from '../container/ContainerCanvas.tsx'
import { EditorContext, useEditor } from '../editorShell/editorContext.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { EMPTY_SELECTION } from '../edits/boardSelection.ts'
import { Layer7Canvas } from '../landscape/Layer7Canvas.tsx'

/** The board; while a picture of it is asked for it is drawn whole, with nothing picked. */
export function PicturedBoard() {
  const editor = useEditor()
  return (
    <div key={editor.diagram.id} ref={editor.pictures.container} style={{ display: 'contents' }}>
      <EditorContext value={asPictured(editor)}>
        {editor.diagram.kind === 'layer7' ? <Layer7Canvas /> : <ContainerCanvas />}
      </EditorContext>
    </div>
  )
}

function asPictured(editor: EditorParts): EditorParts {
  const { exportOptions } = editor.pictures
  if (!exportOptions) return editor
  const { showLabels } = exportOptions
  return {
    ...editor,
    state: { ...editor.state, selection: EMPTY_SELECTION },
    view: { ...editor.view, showEdgeLabels: showLabels, containerLabels: showLabels },
  }
}
