import { type ReactNode, useCallback, useState } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import { refinementsOf } from '#renderer/model/elements/landings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import {
  type DeletionSummary,
  deletionSummary,
  needsDeleteConfirmation,
} from '#renderer/model/organisation/deletionSummary.ts'

import type { EditorState } from '../editor/useEditorState.ts'
import {
  type BoardSelection,
  EMPTY_SELECTION,
  isSelectionEmpty,
  selectConnection,
} from '../edits/boardSelection.ts'
import { deletableSelection } from '../edits/deleteSelection.ts'

interface DeleteInputs {
  readonly editor: EditorState
  readonly board: StoredDiagram | undefined
  readonly readOnly: boolean
  readonly today: string
  /** Answers nothing where no unit of this scope is among the elements. */
  unitDeletion?: ((elementIds: readonly string[]) => UnitDeletion | undefined) | undefined
}

/** What a person decides about the units and people inside a unit that goes. */
export interface UnitDeletion {
  /** The choice to begin with. */
  readonly initial: string
  render(choice: string, onChoice: (choice: string) => void, onDone: () => void): ReactNode
  /** Makes the changes that the choice brings in every scope, together with those given for this one. */
  run(choice: string, here: readonly Command[]): void
}

/** The question that comes before a deletion. */
export interface DeleteConfirmation {
  readonly summary: DeletionSummary
  /** The words on the only line. */
  readonly subject?: string
  /** Why it cannot be done. */
  readonly refused?: ReturnType<typeof deletionRefusal>
  run(): void
  /** How many lines are parts of the one that goes, and could go with it. */
  readonly landings?: number
  runWithLandings?(): void
  readonly units?: UnitDeletion
  runUnits?(choice: string): void
}

export interface DeleteRequests {
  /** The element for which it is asked whether it leaves the board or the model. */
  readonly deleteTarget: string | undefined
  setDeleteTarget(elementId?: string): void
  readonly confirmDelete: DeleteConfirmation | undefined
  setConfirmDelete(asked?: DeleteConfirmation): void
  requestDeleteConnection(relationId: string): void
  requestDeleteSelection(asked: BoardSelection): void
  /** Of a single element it is asked whether it only leaves the board. */
  requestDeleteSelected(): void
}

/** Deletes at once what undo easily brings back, and asks about the rest. */
export function useDeleteRequests({
  editor,
  board,
  readOnly,
  today,
  unitDeletion,
}: DeleteInputs): DeleteRequests {
  const { model, actions } = editor
  const [deleteTarget, setDeleteTarget] = useState<string>()
  const [confirmDelete, setConfirmDelete] = useState<DeleteConfirmation>()

  const requestDeleteConnection = useCallback(
    (relationId: string) => {
      const relation = model.relations.find(({ id }) => id === relationId)
      if (readOnly || !relation) return
      const landings = refinementsOf(model.relations, relationId).map(({ id }) => id)
      setConfirmDelete({
        summary: deletionSummary(model, selectConnection(relationId), today),
        ...(relation.label && { subject: relation.label }),
        run: () => actions.deleteConnection(relationId),
        ...(landings.length > 0 && {
          landings: landings.length,
          runWithLandings: () =>
            actions.deleteSelection({ ...EMPTY_SELECTION, connectionIds: [relationId, ...landings] }),
        }),
      })
    },
    [model, actions, readOnly, today],
  )

  const requestDeleteSelection = useCallback(
    (asked: BoardSelection) => {
      if (readOnly || !board) return
      const selection = deletableSelection(asked, board)
      const summary = deletionSummary(model, selection, today)
      const refused = deletionRefusal(model, selection.elementIds)
      const units = unitDeletion?.(selection.elementIds)
      const run = () => actions.deleteSelection(selection)
      if (!refused && !units && !needsDeleteConfirmation(summary)) {
        run()
        return
      }
      setConfirmDelete({
        summary,
        ...(refused && { refused }),
        run,
        ...(units && {
          units,
          runUnits: (choice: string) =>
            actions.deleteSelection(selection, (commands) => units.run(choice, commands)),
        }),
      })
    },
    [model, actions, board, readOnly, today, unitDeletion],
  )

  return {
    deleteTarget,
    setDeleteTarget,
    confirmDelete,
    setConfirmDelete,
    requestDeleteConnection,
    requestDeleteSelection,
    requestDeleteSelected() {
      if (readOnly) return
      const { selection, selectedElement, selectedConnection } = editor
      if (selectedElement) setDeleteTarget(selectedElement.id)
      else if (selectedConnection) requestDeleteConnection(selectedConnection.id)
      else if (!isSelectionEmpty(selection)) requestDeleteSelection(selection)
    },
  }
}
