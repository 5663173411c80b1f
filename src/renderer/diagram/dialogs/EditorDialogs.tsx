import { RenameDiagramDialog } from '#renderer/records/views/RenameDiagramDialog.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { BoardSettingsDialog } from '../boardSettings/BoardSettingsDialog.tsx'
import { useEditor } from '../editorShell/editorContext.ts'
import { ElementSearchDialog } from '../elementSearch/ElementSearchDialog.tsx'
import { BoardPictureDialog } from '../picture/BoardPictureDialog.tsx'
import { DeleteDialogs } from './DeleteDialogs.tsx'
import { InsideChoice } from './InsideChoice.tsx'
import { ShortcutsHelpDialog } from './ShortcutsHelpDialog.tsx'

/** The questions and sheets of the editor, of which at most one is up. */
export function EditorDialogs() {
  const { kept: view, props, clicks, dialogs, pictures, state, writable } = useEditor()
  const { onRename } = props.diagrams
  const { dispatch } = useScopeSession()
  return (
    <>
      <DeleteDialogs />
      {clicks.offers.length > 0 && <InsideChoice offers={clicks.offers} onClose={clicks.dismiss} />}
      {dialogs.searchOpen && <ElementSearchDialog />}
      {dialogs.helpOpen && <ShortcutsHelpDialog onClose={() => dialogs.setHelpOpen(false)} />}
      <BoardSettingsDialog />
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
