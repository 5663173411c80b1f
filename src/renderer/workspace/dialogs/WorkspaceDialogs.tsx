import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { deleteViewBody } from '#renderer/records/views/deleteViewBody.ts'
import { NameViewDialog } from '#renderer/records/views/NameViewDialog.tsx'

import { ChooseBoardDialog } from '../readings/ChooseBoardDialog.tsx'
import { useWorkspace } from '../workspaceParts.ts'
import { AddFromLibraryDialog } from './AddFromLibraryDialog.tsx'
import { MoveRecordDialog } from './MoveRecordDialog.tsx'
import { NewViewFor } from './NewViewFor.tsx'

/** The questions that come before a view is made or goes. */
export function WorkspaceDialogs() {
  const { t } = useStrings()
  const { diagrams, library, pickers } = useWorkspace()
  const { diagramToDelete: going, cancelDeleteDiagram, confirmDeleteDiagram } = diagrams
  const { newDiagramName, setNewDiagramName, confirmNewDiagram } = diagrams
  return (
    <>
      <ConfirmDialog
        open={going !== undefined}
        title={going && t('common.deleteDiagramTitle', { name: going.name })}
        body={going && t(deleteViewBody(going.kind))}
        confirmLabel={t('common.delete')}
        cancelLabel={t('common.cancel')}
        onCancel={cancelDeleteDiagram}
        onConfirm={confirmDeleteDiagram}
      />
      <ChooseBoardDialog />
      <AddFromLibraryDialog {...library} />
      <MoveRecordDialog />
      <NewViewFor />
      {newDiagramName !== undefined && (
        <NameViewDialog
          view="layer7"
          name={newDiagramName}
          onNameChange={setNewDiagramName}
          onCancel={() => setNewDiagramName(undefined)}
          onCreate={confirmNewDiagram}
        />
      )}
      {pickers.document.input}
      {pickers.logo.input}
    </>
  )
}
