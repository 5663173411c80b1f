import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { RenameDiagramDialog } from '#renderer/records/views/RenameDiagramDialog.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { BoardPictureDialog } from '../picture/BoardPictureDialog.tsx'
import { DeleteDialogs } from './DeleteDialogs.tsx'
import { InsideChoice } from './InsideChoice.tsx'
import { ShortcutsHelpDialog } from './ShortcutsHelpDialog.tsx'

interface EditorDialogsProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
}

/** The questions and sheets of the editor, of which at most one is up. */
export function EditorDialogs({ parts, view }: EditorDialogsProps) {
  const { props, clicks, dialogs, pictures, state, writable } = parts
  const { onRename } = props.diagrams
  const { dispatch } = useScopeSession()
  return (
    <>
      <DeleteDialogs parts={parts} view={view} />
      <InsideChoice offers={clicks.offers} onClose={clicks.dismiss} />
      <ShortcutsHelpDialog open={dialogs.helpOpen} onClose={() => dialogs.setHelpOpen(false)} />
      <BoardPictureDialog
        pictures={pictures}
        view={view}
        model={state.model}
        client={props.client}
        dispatch={writable ? dispatch : undefined}
      />
      {onRename && (
        <RenameDiagramDialog
          target={dialogs.renameDiagramTarget}
          onRename={onRename}
          onClose={() => dialogs.setRenameDiagramTarget(undefined)}
        />
      )}
    </>
  )
}
