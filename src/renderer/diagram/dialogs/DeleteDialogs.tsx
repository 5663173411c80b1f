import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import {
  deletionSummary,
  type EndingRoles,
  rolesEndedSentences,
} from '#renderer/model/organisation/deletionSummary.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useEditor } from '../editorShell/editorContext.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { selectElement } from '../edits/boardSelection.ts'
import { ConfirmDeleteDialog } from './ConfirmDeleteDialog.tsx'
import { DeleteElementDialog } from './DeleteElementDialog.tsx'

export function DeleteDialogs() {
  const editor = useEditor()
  const { kept: view, props, state, deletes } = editor
  const { model, actions } = state
  const { deleteTarget, setDeleteTarget, confirmDelete, setConfirmDelete } = deletes
  const rolesEnded = useRolesEnded(editor)
  const element = model.elements.find(({ id }) => id === deleteTarget)

  if (confirmDelete) {
    return (
      <ConfirmDeleteDialog
        asked={confirmDelete}
        endsRoles={rolesEnded(confirmDelete.summary)}
        onClose={() => setConfirmDelete(undefined)}
      />
    )
  }
  if (!element) return null

  const { id } = element
  const units = props.ownership?.unitDeletion?.([id])
  return (
    <DeleteElementDialog
      key={id}
      element={element}
      isBoundaryApplication={view.kind === 'container' && view.applicationElementId === id}
      hasComponents={deletionRefusal(model, [id]) !== undefined}
      endsRoles={rolesEnded(deletionSummary(model, selectElement(id), props.today))}
      units={units}
      onRemoveFromDiagram={
        view.members.some((member) => member.id === id) ? () => actions.removeFromDiagram(id) : undefined
      }
      onDeleteFromModel={(choice) =>
        units && choice !== undefined
          ? actions.deleteFromModel(id, (commands) => units.run(choice, commands))
          : actions.deleteFromModel(id)
      }
      onClose={() => setDeleteTarget(undefined)}
    />
  )
}

/** Says whose roles end with what goes. */
function useRolesEnded({ props, state }: EditorParts): (ending: EndingRoles) => readonly string[] {
  const { t } = useStrings()
  const persons = usePersonNames()
  const { elements } = state.model
  const names = {
    person: persons.text,
    role: (id: string) => props.ownership?.roleName?.(id) ?? id,
    unit: (id: string) => elements.find((element) => element.id === id)?.name ?? id,
  }
  return (ending) => rolesEndedSentences(ending, names, t)
}
