import type { ReactNode } from 'react'

import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'

import type { EditorParts } from './editorParts.ts'

interface SelectionInspectorProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
}

export function SelectionInspector({ parts, view }: SelectionInspectorProps) {
  return selectionInspector(parts, view)
}

/** What there is to say of what is selected, else of the view; nothing where neither has anything. */
export function selectionInspector({ props }: EditorParts, view: StoredDiagram): ReactNode {
  return props.pages?.inspector?.(view)
}
