import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'

import { CanvasForDiagram } from '../canvas/CanvasForBoard.tsx'
import type { EditorParts } from './editorParts.ts'

interface BoardCanvasProps {
  readonly parts: EditorParts
  /** As it is shown. */
  readonly view: StoredDiagram
}

export function BoardCanvas({ parts, view }: BoardCanvasProps) {
  const { state, readOnly, viewports } = parts
  return (
    <CanvasForDiagram key={view.id} diagram={view} state={state} readOnly={readOnly} viewports={viewports} />
  )
}
