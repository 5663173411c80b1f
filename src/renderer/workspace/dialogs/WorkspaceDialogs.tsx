import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DELETE_VIEW_BODY } from '#renderer/records/views/deleteViewBody.ts'

import type { DiagramActions } from '../actions/useDiagramActions.ts'
import { ChooseBoardDialog } from '../readings/ChooseBoardDialog.tsx'
import { useWorkspace } from '../workspaceParts.ts'
import { AddFromLibraryDialog } from './AddFromLibraryDialog.tsx'
import { MoveRecordDialog } from './MoveRecordDialog.tsx'
import { NewViewFor } from './NewViewFor.tsx'

/** The questions that come before a view is made or goes. */
export function WorkspaceDialogs() {
  const { t } = useStrings()
  const { diagrams, library, pickers, scopeLabel } = useWorkspace()
  const { diagramToDelete: going, cancelDeleteDiagram, confirmDeleteDiagram } = diagrams
  return (
    <>
      <ConfirmDialog
        open={going !== undefined}
        title={going && t('common.deleteDiagramTitle', { name: going.name })}
        body={going && t(DELETE_VIEW_BODY[going.kind])}
        confirmLabel={t('common.delete')}
        cancelLabel={t('common.cancel')}
        onCancel={cancelDeleteDiagram}
        onConfirm={confirmDeleteDiagram}
      />
      <ChooseBoardDialog />
      <AddFromLibraryDialog {...library} scopeLabel={scopeLabel} />
      <MoveRecordDialog />
      <NewViewFor />
      <NewDiagramDialog diagrams={diagrams} />
      {pickers.document.input}
      {pickers.logo.input}
    </>
  )
}

function NewDiagramDialog({ diagrams }: { readonly diagrams: DiagramActions }) {
  const { t } = useStrings()
  const { newDiagramName: name, setNewDiagramName, confirmNewDiagram } = diagrams
  if (name === undefined) return null
  const close = () => setNewDiagramName(undefined)
  return (
    <Dialog
      open
      title={t('common.newDiagram')}
      onClose={close}
      onSubmit={confirmNewDiagram}
      actions={{
        cancel: { label: t('common.cancel'), onClick: close },
        outcome: { label: t('shell.add'), type: 'submit', disabled: name.trim() === '' },
      }}
    >
      <TextField
        label={t('common.name')}
        value={name}
        autoFocus
        onFocus={({ target }) => target.select()}
        onChange={setNewDiagramName}
      />
    </Dialog>
  )
}
