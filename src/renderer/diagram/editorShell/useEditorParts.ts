import { useState } from 'react'

import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'

import { viewportMemory } from '../canvas/viewportMemory.ts'
import { useEditorState } from '../editor/useEditorState.ts'
import { useViewSettings } from '../viewSettings/useViewSettings.ts'
import type { EditorParts, EditorProps } from './editorParts.ts'

interface EditorNow {
  readonly parts: EditorParts
  readonly activeDiagram: StoredDiagram | undefined
}

export function useEditorParts(props: EditorProps): EditorNow {
  const state = useEditorState(props)
  const view = useViewSettings(props.preferences)
  const [viewports] = useState(viewportMemory)
  const activeDiagram = state.model.diagrams.find(({ id }) => id === props.document.activeDiagramId)
  return {
    parts: { props, state, readOnly: props.editing.readOnly ?? false, view, viewports },
    activeDiagram,
  }
}
