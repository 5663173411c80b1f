import { useMemo } from 'react'

import type { EditorProps } from '#renderer/diagram/editorShell/editorParts.ts'
import { renamedBy } from '#renderer/session/modelSession/renamedBy.ts'
import { given } from '#shared/given.ts'

import { savePicture } from '../files/savePicture.ts'
import type { WorkspaceParts } from '../workspaceParts.ts'

/** What the board editor is handed of the open scope. */
export function useEditorInputs(parts: WorkspaceParts): EditorProps {
  const { props, session, diagrams, renderer, document } = parts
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
  const { notify, s, today } = props.shell
  return {
    document: {
      model: session.model,
      activeDiagramId: session.activeDiagramId,
      onActiveDiagramChange: session.setActiveDiagramId,
      viewing: parts.viewing,
    },
    editing: {
      dispatch: session.dispatch,
      ids: session.ids,
      readOnly: session.readOnly,
      renamedBy: (id) => renamedBy(session.history(), id),
      history: { undo, redo, canUndo, canRedo, keysOwnedByHost: props.host.hostMenu, ...heard },
    },
    diagrams: {
      onCreateLayer7: diagrams.onCreateLayer7Diagram,
      onCreateContainer: diagrams.onCreateContainerDiagram,
      onRename: diagrams.onRenameDiagram,
      onDuplicate: diagrams.onDuplicateDiagram,
      onDelete: diagrams.requestDeleteDiagram,
    },
    ownership: parts.ownership,
    requests: { focus: parts.requests.focus },
    layout: {
      onError: (message) => notify(message, 'error'),
      onSettled: session.onLayoutSettled,
    },
    today,
    onForceSave: () => void document.document.forceSave(),
    onHandle: renderer.onEditorHandle,
    preferences: props.preferences,
    language: { value: props.shell.language },
    exportTitleBlock: {
      client: props.tree.groupClient || props.tree.groupName,
      ...given({ author: session.model.defaultAuthor }),
    },
    savePicture: (name, png, drawnInMs) => savePicture(parts, name, png, 'boardExport', drawnInMs),
    onExportImagesMissing: (labels) =>
      notify(s('shell.imagesMissing', { labels: labels.join(', ') }), 'warning'),
    logos: { library: session.logoLibrary, onRequestUpload: parts.pickers.logo.open },
  }
}
