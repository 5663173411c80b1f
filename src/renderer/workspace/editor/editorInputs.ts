import { useMemo } from 'react'

import type { EditorProps } from '#renderer/diagram/editorShell/editorParts.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

/** What the board editor is handed of the open scope. */
export function useEditorInputs({ props, session }: WorkspaceParts): EditorProps {
  const { steps, undo, redo, canUndo, canRedo } = session
  const heard = useMemo(
    () => ({
      onMoved: (listener: () => void) =>
        steps.onChange(({ kind }) => {
          if (kind !== 'step') listener()
        }),
      onRenamed: steps.onRenamed,
    }),
    [steps],
  )
  return {
    document: {
      model: session.model,
      activeDiagramId: session.activeDiagramId,
      onActiveDiagramChange: session.setActiveDiagramId,
    },
    editing: {
      dispatch: session.dispatch,
      ids: session.ids,
      readOnly: session.readOnly,
      history: { undo, redo, canUndo, canRedo, keysOwnedByHost: props.host.hostMenu, ...heard },
    },
    preferences: props.preferences,
    language: { value: props.shell.language },
    logos: { library: session.logoLibrary },
  }
}
